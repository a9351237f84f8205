shader Pictures/PhotoInFrame
// A photo at its place, sizes in pixels of the frame, and the frame over it.
cull off
ztest always
zwrite off
alpha kept
tone off
fog off
shadow off
texture _MainTex clear
texture _PhotoTex clear
float _FrameWidth 1
float _FrameHeight 1
vector _PhotoPosition 1 1 0 0

fragment:
vec4 shade() {
    vec2 at = (vUv.xy * vec2(_FrameWidth, _FrameHeight) - _PhotoPosition.zw) / max(_PhotoPosition.xy, vec2(1));
    bool inside = all(greaterThanEqual(at, vec2(0))) && all(lessThanEqual(at, vec2(1)));
    vec4 photo = inside ? texel(_PhotoTex, _PhotoTex_Size, at) : vec4(0);
    vec4 frame = texel(_MainTex, _MainTex_Size, vUv.xy);
    float rest = photo.a * (1.0 - frame.a);
    return vec4(frame.rgb * frame.a + photo.rgb * rest, frame.a + rest);
}
