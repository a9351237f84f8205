shader UI/Blur
queue 3000
cull off
zwrite off
blend alpha
tone off
fog off
shadow off
texture _MainTex white
float _BlurSize 3

fragment:
// Twelve looks around the place, on two rings.
vec4 shade() {
    vec2 step = _BlurSize / vec2(textureSize(_MainTex, 0));
    vec4 sum = texel(_MainTex, _MainTex_Size, vUv.xy) * 2.0;
    for (int i = 0; i < 12; i++) {
        float turn = float(i) * 1.0472 + (i < 6 ? 0.0 : 0.5236);
        sum += texel(_MainTex, _MainTex_Size, vUv.xy + vec2(cos(turn), sin(turn)) * step * (i < 6 ? 1.0 : 2.2));
    }
    return sum / 14.0 * vColor;
}
