// The tops of walls: their light is in their corners, and no flood reaches them.
vec4 shade()
{
    return picture(uv) * color;
}
