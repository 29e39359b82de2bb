#include Water/water.glsl

vec4 shade()
{
    return underWater(1.0);
}
