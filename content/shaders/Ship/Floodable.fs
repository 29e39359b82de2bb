// Floor and the faces of walls, with the flood on them.
#include Ship/light.glsl
uniform sampler2D _Flood;

const vec3 water = vec3(0.122, 0.561, 0.918);
const vec3 trough = vec3(0.07, 0.4, 0.78);
const vec3 crest = vec3(0.56, 0.85, 1.0);
const vec3 foam = vec3(0.894, 0.984, 1.0);
const vec3 shocked = vec3(0.435, 0.902, 0.961);
const float thickness = 0.74;

// From 0 up to 1 and down again, rounded: much cheaper than a sine.
float swing(float at)
{
    float ramp = abs(fract(at) * 2.0 - 1.0);
    return ramp * ramp * (3.0 - 2.0 * ramp);
}

// Short wavy strokes in staggered rows, each of which grows and dwindles at a time of its own.
vec3 ripples(vec2 at, float pixel)
{
    float row = floor(at.y * 3.0);
    float along = at.x * 0.9 + row * 0.382 + time * 0.05;
    float chance = fract(fract(floor(along) * 0.618 + row * 0.271) * fract(floor(along) * 0.317 + row * 0.755 + 0.3) * 37.0);
    float halfLength = 0.34 * swing(chance * 7.0 + time * 0.22) - 0.07;
    float off = (fract(at.y * 3.0) - 0.25 - 0.4 * chance) / 3.0 - 0.04 * swing(at.x * 4.0 - time * 0.7);
    float edge = length(vec2(max(abs(fract(along) - 0.5) - halfLength, 0.0), off));
    return mix(water, chance < 0.45 ? crest : trough, clamp((0.017 - edge) / pixel + 0.5, 0.0, 1.0));
}

vec4 shade()
{
    vec2 at = placeOnGrid();
    vec3 light = lightAt(at);
    vec4 dry = picture(uv) * color * vec4(light, 1.0);
    float pixel = dFdx(at.x);
    vec3 flood = textureLod(_Flood, at * _PerTile.xy, 0.0).rgb;
    if (flood.r <= 0.0)
        return dry;

    // Red is a half at the shore, and full an eighth of a tile from it.
    float fromShore = (flood.r - 0.5) * 0.25;
    float lap = fract((at.x + at.y) * 3.0 + time * 0.35) * 2.0 - 1.0;
    float scallop = 1.0 - lap * lap;
    float inside = clamp((fromShore + 0.03 * scallop - 0.02) / pixel + 0.5, 0.0, 1.0);
    float foamy = clamp((0.065 + 0.055 * scallop - fromShore) / pixel, 0.0, 1.0) * step(flood.r, 0.995);

    // Water matters, so it is never as dark as the floor. Under current it pales, with a slow pulse.
    vec3 sheen = 0.64 + 0.15 * light + 0.42 * max(light.r, light.g);
    vec3 wet = mix(ripples(at, pixel) * sheen, shocked + 0.12 * swing(time * 2.0), 0.85 * flood.b);
    wet = mix(wet, foam * (0.8 + 0.2 * light), foamy);
    float cover = inside * mix((thickness + 0.12 * flood.b) * flood.g, 0.95 * min(1.0, 2.0 * flood.g), foamy);
    return vec4(mix(dry.rgb, wet * dry.a, cover), dry.a);
}
