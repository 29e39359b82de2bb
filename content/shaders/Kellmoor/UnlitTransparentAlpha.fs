// Light that lies over things: as Transparent, a little brighter where it is thick.
vec4 shade()
{
    vec4 light = picture(uv) * color;
    return vec4(light.rgb, light.a * 0.8);
}
