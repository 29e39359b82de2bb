// A soft round pool of light.
vec4 shade()
{
    float far = length(uv - 0.5) * 2.0;
    return color * 0.3 * (1.0 - smoothstep(0.0, 1.0, far));
}
