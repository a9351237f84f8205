shader Effects/VFX_particles_add
queue 3000
blend add
zwrite off
cull off
fog off
shadow off
tone off
texture _MainTex white
float _DitherAlpha 1
vertex particles

fragment:
vec4 shade() {
    vec4 c = _MainTex_at(vUv.xy);
    return vec4(vColor.rgb * c.rgb * 2.0, c.a * vColor.a * _DitherAlpha);
}
