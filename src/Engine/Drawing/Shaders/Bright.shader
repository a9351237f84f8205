shader Hidden/Bright
cull off
ztest always
zwrite off
alpha kept
tone off
fog off
texture _MainTex white
vector _Threshold

fragment:
vec4 shade() {
    vec2 t = _MainTex_Size.zw * 0.5;
    vec3 c = (texture(_MainTex, vUv.xy - t).rgb + texture(_MainTex, vUv.xy + t).rgb) * 0.5;
    float most = max(c.r, max(c.g, c.b));
    return vec4(c * smoothstep(_Threshold.x - 0.1, _Threshold.x + 0.1, most), 1);
}
