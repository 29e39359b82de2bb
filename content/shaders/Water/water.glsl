// Under water things sway a little and turn blue-green. What has a waterline stays dry above it, and is barely seen below.
const vec3 tint = vec3(0.4, 0.7, 0.85);
const vec3 depths = vec3(0.07, 0.33, 0.7);
const float sway = 0.006;

// As in AtlasSprite: the reach at the waterline.
const float waterline = 10000.0;

// World units that the water climbs.
const float rise = 80.0;

vec4 underWater(float part)
{
    vec2 size = frame.zw - frame.xy;
    float height = (uv.y - frame.y) / size.y;
    vec4 swaying = pictureInFrame(uv + vec2(sway * part * size.x * sin(height * 18.0 + time * 3.0), 0.0)) * color;
    if (reach == 0.0)
        return vec4(mix(swaying.rgb, swaying.rgb * tint + 0.12 * tint * swaying.a, part), swaying.a);

    float above = reach - waterline + rise * (1.0 - part) + 2.5 * sin(world.x * 0.16 + time * 5.0);
    vec4 sunk = 0.36 * vec4(mix(swaying.rgb * tint, depths * swaying.a, 0.6), swaying.a);
    return mix(sunk, picture(uv) * color, clamp(above / fwidth(world.y) + 0.5, 0.0, 1.0));
}
