// Walls, floors and things stay between dark blue and cyan.
#include Infrared/heat.glsl

vec4 shade()
{
    return heat(vec3(0.02, 0.03, 0.16), vec3(0.05, 0.2, 0.5), vec3(0.25, 0.75, 0.85));
}
