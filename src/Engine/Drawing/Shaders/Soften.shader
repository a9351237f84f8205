shader Hidden/Soften
// Brings a picture onto the screen a little softer; for machines where the processor draws, which pay for every look at it.
cull off
ztest always
zwrite off
alpha kept
tone off
fog off
texture _MainTex white

fragment:
vec4 shade() {
    vec2 t = _MainTex_Size.zw * 0.3;
    return 0.5 * (texture(_MainTex, vUv.xy + vec2(t.x, -t.y)) + texture(_MainTex, vUv.xy + t * vec2(-1, 1)));
}
