shader Effects/VFX_particles_blend
queue 3000
blend alpha
zwrite off
cull off
shadow off
tone off
texture _MainTex white
float _DitherAlpha 1
vertex particles

fragment:
vec4 shade() {
    vec4 c = _MainTex_at(vUv.xy);
    // grey takes the colour, brighter places shine, darker ones shade it
    vec3 tinted = mix(vColor.rgb * min(c.rgb * 2.0, 1.0), vec3(1), max(c.rgb * 2.0 - 1.0, 0.0));
    return vec4(tinted, c.a * vColor.a * _DitherAlpha);
}
