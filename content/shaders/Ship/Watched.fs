// Floor that guards watch: hatched, with a striped tape where it ends at floor that nobody sees.
#include Ship/light.glsl
uniform sampler2D _Watched;

const vec3 pale = vec3(1.0, 0.93, 0.86);
const vec3 red = vec3(0.92, 0.2, 0.25);
const float tapeWidth = 0.075;

// How much of a tape lies towards a neighbour: all where the watch ends, none before a wall.
float endsAt(ivec2 tile, float own)
{
    vec2 other = texelFetch(_Watched, tile, 0).rg;
    return other.g * max(0.0, own - other.r);
}

// Slanted stripes, so many a tile, of which a share is filled.
float stripes(vec2 at, float count, float share, float pixel)
{
    float off = abs(fract((at.x + at.y) * count) - 0.5) / count;
    return clamp((0.5 * share / count - off) / (1.5 * pixel) + 0.5, 0.0, 1.0);
}

vec4 shade()
{
    vec2 at = placeOnGrid();
    ivec2 tile = ivec2(floor(at));
    vec2 inside = fract(at);
    float pixel = dFdx(at.x);
    float own = texelFetch(_Watched, tile, 0).r;

    vec4 edges = clamp((tapeWidth - vec4(inside, 1.0 - inside)) / pixel + 0.5, 0.0, 1.0);
    vec4 ends = vec4(
        endsAt(tile - ivec2(1, 0), own), endsAt(tile - ivec2(0, 1), own),
        endsAt(tile + ivec2(1, 0), own), endsAt(tile + ivec2(0, 1), own));
    vec4 tapes = edges * ends;
    float tape = max(max(tapes.x, tapes.y), max(tapes.z, tapes.w));

    // Each stripe has a pale rim, which shows on red floor and without colours.
    float stripe = stripes(at, 3.0, 0.2, pixel), rim = stripes(at + 0.04, 3.0, 0.08, pixel);
    vec3 light = max(lightAt(at), vec3(0.5));
    vec3 colour = mix(mix(red, pale, rim), mix(red, pale, stripes(at, 4.0, 0.5, pixel)), tape);
    float cover = mix(own * max(0.42 * stripe, 0.3 * rim), 0.9, tape);
    return vec4(colour * light * cover, cover);
}
