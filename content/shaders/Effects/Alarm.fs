// A warning light from all sides: strong at the edges of the screen, faint in the middle.
vec4 shade()
{
    vec2 aside = abs(uv - 0.5) * 2.0;
    float edge = smoothstep(0.5, 1.3, length(aside));
    return color * mix(0.5, 4.0, edge);
}
