// Each pixel of the picture tells its distance to the letter's edge: 0.5 is the edge itself, more is inside.
const float spread = 2.0 * 8.0 / 48.0;

vec4 shade()
{
    float inside = (picture(uv).a - 0.5) * spread;
    float pixel = max(fwidth(inside), 0.0001);
    return color * clamp((inside + reach) / pixel + 0.5, 0.0, 1.0);
}
