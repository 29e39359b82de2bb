// A video laid over the game: only what lies between the two key colours is seen of it. Where the lower one is the
// brighter there is no key, and all of it is seen.
uniform vec4 _ChromaColor;
uniform vec4 _ChromaColorMin;

const float softness = 0.08;

vec4 shade()
{
    vec4 film = picture(uv);
    vec3 outside = max(film.rgb - _ChromaColor.rgb, _ChromaColorMin.rgb - film.rgb);
    float shown = 1.0 - clamp(max(outside.r, max(outside.g, outside.b)) / softness, 0.0, 1.0);
    if (_ChromaColorMin.r > _ChromaColor.r)
        shown = 1.0;
    return film * color * shown;
}
