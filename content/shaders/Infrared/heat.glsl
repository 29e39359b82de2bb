// Brightness seen as warmth.
vec4 heat(vec3 dark, vec3 middle, vec3 bright)
{
    vec4 seen = picture(uv) * color;
    float light = dot(seen.rgb, vec3(0.3, 0.59, 0.11)) / max(seen.a, 0.001);
    vec3 warmth = light < 0.5 ? mix(dark, middle, light * 2.0) : mix(middle, bright, light * 2.0 - 1.0);
    return vec4(warmth * seen.a, seen.a);
}
