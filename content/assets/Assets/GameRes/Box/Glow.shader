shader Box/Glow
// Light that comes and goes by the alpha of its tint.
queue 3010
blend add
zwrite off
cull off
shadow off
tone off
fog off
texture _BaseMap white
color _TintColor #FFFFFF

fragment:
vec4 shade() {
    vec4 c = _BaseMap_at(vUv.xy) * vColor;
    float soft = smoothstep(1.0, 0.0, length(vUv.xy * 2.0 - 1.0));
    return vec4(c.rgb * _TintColor.rgb, c.a * _TintColor.a * soft * soft);
}
