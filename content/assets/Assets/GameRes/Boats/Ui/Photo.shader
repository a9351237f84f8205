shader Boats/Photo
// A photo, cut around its middle to the shape of its place, with round corners; as coloured squares while it is covered.
queue 3000
cull off
zwrite off
blend alpha
tone off
fog off
shadow off
texture _MainTex white
float _Width 280
float _Height 280
float _RoundRadius 0.1
float _EnableMosaic 0
float _MosaicSize 9
vector _Ratio 1 1 1 1

fragment:
vec2 inPhoto(vec2 place) { return (place - 0.5) * _Ratio.xy + 0.5; }

// Sixteen looks into the square, so that a line in the photo doesn't colour all of it.
vec4 square(vec2 place) {
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 16; i++) {
        vec2 at = (floor(place * _MosaicSize) + (vec2(i % 4, i / 4) + 0.5) / 4.0) / _MosaicSize;
        sum += textureLod(_MainTex, inPhoto(at), 0.0);
    }
    return sum / 16.0;
}

vec4 shade() {
    vec4 photo = _EnableMosaic > 0.5 ? square(vUv.xy) : texel(_MainTex, _MainTex_Size, inPhoto(vUv.xy));
    vec2 size = vec2(_Width, _Height);
    float round = _RoundRadius * min(size.x, size.y);
    float beyond = length(max(abs(vUv.xy - 0.5) * size - size * 0.5 + round, 0.0)) - round;
    return vec4(photo.rgb, photo.a * clamp(0.5 - beyond / max(fwidth(vUv.x) * size.x, 0.0001), 0.0, 1.0)) * vColor;
}
