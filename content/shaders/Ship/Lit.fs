// Floor and the faces of walls.
#include Ship/light.glsl

vec4 shade()
{
    return picture(uv) * color * vec4(lightAt(placeOnGrid()), 1.0);
}
