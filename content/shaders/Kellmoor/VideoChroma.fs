// A video whose background has one colour: what lies between the two key colours becomes clear.
uniform vec4 _ChromaColor;
uniform vec4 _ChromaColorMin;

const float softness = 0.08;

vec4 shade()
{
    vec4 film = picture(uv);
    vec3 outside = max(film.rgb - _ChromaColor.rgb, _ChromaColorMin.rgb - film.rgb);
    float shown = clamp(max(outside.r, max(outside.g, outside.b)) / softness, 0.0, 1.0);
    return film * color * shown;
}
