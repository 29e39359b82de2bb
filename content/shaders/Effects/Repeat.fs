// Repeats a drawing without the four pixels of margin that its page has. Its sides must be multiples of eight pixels.
vec4 shade()
{
    vec2 page = vec2(textureSize(_MainTex, 0));
    return textureLod(_MainTex, (4.0 + fract(uv) * (page - 8.0)) / page, 0.0) * color;
}
