// On the way into the water or out of it: 0 is dry, 1 is under water.
#include Water/water.glsl
uniform vec4 _WaterFadeColor;

vec4 shade()
{
    return underWater(clamp(_WaterFadeColor.x, 0.0, 1.0));
}
