// What lives glows from red to yellow.
#include Infrared/heat.glsl

vec4 shade()
{
    return heat(vec3(0.45, 0.02, 0.12), vec3(1.0, 0.35, 0.05), vec3(1.0, 0.95, 0.45));
}
