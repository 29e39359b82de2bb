// The picture of a bad camera: rows slip sideways, red and blue drift apart.
uniform sampler2D _DistortionTex;
uniform vec4 _DistortionOffsetAndAmount;

// The amounts are shares of a picture this wide.
const float usualWidth = 2048.0;

vec4 shade()
{
    vec2 place = (uv - frame.xy) / (frame.zw - frame.xy);
    vec2 share = usualWidth / vec2(textureSize(_MainTex, 0));
    vec4 row = texture(_DistortionTex, place + _DistortionOffsetAndAmount.xy);
    float slip = (row.r - 0.5 * row.a) * _DistortionOffsetAndAmount.z;
    vec2 at = uv + vec2(slip * share.x, 0.0);
    vec2 drift = vec2(row.a * _DistortionOffsetAndAmount.w * share.x, 0.0);
    vec4 middle = pictureInFrame(at);
    vec4 red = pictureInFrame(at + drift);
    vec4 blue = pictureInFrame(at - drift);
    return vec4(red.r, middle.g, blue.b, max(middle.a, max(red.a, blue.a))) * color;
}
