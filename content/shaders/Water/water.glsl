// Under water things sway a little and turn blue-green.
const vec3 tint = vec3(0.4, 0.7, 0.85);
const float sway = 0.006;

vec4 underWater(float part)
{
    vec2 size = frame.zw - frame.xy;
    float height = (uv.y - frame.y) / size.y;
    vec4 dry = pictureInFrame(uv + vec2(sway * part * size.x * sin(height * 18.0 + time * 3.0), 0.0)) * color;
    vec3 wet = dry.rgb * tint + 0.12 * tint * dry.a;
    return vec4(mix(dry.rgb, wet, part), dry.a);
}
