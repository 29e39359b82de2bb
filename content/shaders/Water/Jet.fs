// A stream, from bank to bank along x. The picture is four tiles long and repeats with each, so jets and bends fit together.
// Alpha lets it swell out of its source; less red lets it thin out.
const vec3 rim = vec3(0.07, 0.247, 0.541);
const vec3 foam = vec3(0.894, 0.984, 1.0);
const vec3 deep = vec3(0.184, 0.616, 0.941);
const vec3 light = vec3(0.361, 0.753, 1.0);

float within(float place, float edge, float pixel)
{
    return clamp((edge - place) / pixel + 0.5, 0.0, 1.0);
}

// White strokes along a line, so far from the middle and so long.
float strokes(float across, float along, float line, float span, float pixel)
{
    return within(length(vec2(across - line, max(abs(fract(along) - 0.5) - span, 0.0))), 0.02, pixel);
}

vec4 shade()
{
    float across = uv.x - 0.5;
    float along = uv.y * 4.0;
    float pixel = length(vec2(dFdx(uv.x), dFdy(uv.x)));
    // No pow(): alpha may lie a hair above 1, and a power of less than nothing is no number.
    float gone = 1.0 - color.a;
    float swell = 1.0 - gone * gone * gone;
    float strength = color.r / max(color.a, 0.004);
    float side = abs(across);
    float bank = (0.41 + 0.028 * sin(along * 12.566)) * mix(0.35, 1.0, strength);

    vec3 water = mix(deep, light, within(side, 0.42 * bank, pixel));
    float white = strokes(side, along, 0.55 * bank, 0.16, pixel) + strokes(across, along + 0.5, 0.0, 0.2, pixel);
    water = mix(water, foam, min(1.0, white + 1.0 - within(side, bank - 0.085, pixel)));
    water = mix(rim, water, within(side, bank - 0.028, pixel));
    return vec4(water, 1.0) * within(side, bank, pixel) * swell * smoothstep(0.0, 0.6, strength);
}
