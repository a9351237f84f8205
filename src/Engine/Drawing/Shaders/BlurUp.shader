shader Hidden/BlurUp
// Lies over the larger picture with a share of its own.
cull off
ztest always
zwrite off
blend premultiplied
tone off
fog off
texture _MainTex white
vector _Share 1

fragment:
vec4 shade() {
    vec2 t = _MainTex_Size.zw * 0.5;
    vec4 c = (texture(_MainTex, vUv.xy + t) + texture(_MainTex, vUv.xy - t) + texture(_MainTex, vUv.xy + vec2(t.x, -t.y)) + texture(_MainTex, vUv.xy + vec2(-t.x, t.y))) * 2.0;
    t *= 2.0;
    c += texture(_MainTex, vUv.xy + vec2(t.x, 0)) + texture(_MainTex, vUv.xy - vec2(t.x, 0)) + texture(_MainTex, vUv.xy + vec2(0, t.y)) + texture(_MainTex, vUv.xy - vec2(0, t.y));
    return vec4(c.rgb / 12.0 * _Share.x, _Share.x);
}
