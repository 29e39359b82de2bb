// Light that sways under water: x is where the wave stands, y how far it reaches.
uniform vec4 _Displacement;

vec4 shade()
{
    float wave = _Displacement.y * sin(6.2831853 * (uv.y + _Displacement.x));
    return picture(uv + vec2(wave, 0.0)) * color;
}
