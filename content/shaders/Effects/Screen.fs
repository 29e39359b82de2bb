// A trembling screen: red and blue stand apart.
uniform vec4 _Displacement;

vec4 shade()
{
    vec2 drift = vec2(_Displacement.x * (frame.z - frame.x), 0.0);
    vec4 middle = pictureInFrame(uv);
    return vec4(pictureInFrame(uv + drift).r, middle.g, pictureInFrame(uv - drift).b, middle.a) * color;
}
