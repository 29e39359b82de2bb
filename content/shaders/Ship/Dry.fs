// What no flood reaches.
vec4 shade()
{
    return picture(uv) * color;
}
