// As Transparent, but nothing shines through.
vec4 shade()
{
    return vec4(picture(uv).rgb * color.rgb, 1.0);
}
