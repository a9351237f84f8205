shader Hidden/BlurDown
cull off
ztest always
zwrite off
alpha kept
tone off
fog off
texture _MainTex white
vector _Step 1

fragment:
vec4 shade() {
    vec2 t = _MainTex_Size.zw * _Step.x;
    vec4 c = texture(_MainTex, vUv.xy) * 4.0;
    c += texture(_MainTex, vUv.xy + t) + texture(_MainTex, vUv.xy - t);
    c += texture(_MainTex, vUv.xy + vec2(t.x, -t.y)) + texture(_MainTex, vUv.xy + vec2(-t.x, t.y));
    return c / 8.0;
}
