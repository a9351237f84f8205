shader Effects/CommonEffect
queue 2450
cull off
shadow off
texture _MainTex white
float _Smoothness 0.4
vertex particles

fragment:
vec4 shade() {
    vec4 c = _MainTex_at(vUv.xy);
    if (c.a * vColor.a < 0.5) discard;
    return vec4(light(min(c.rgb * 2.0, 1.0) * vColor.rgb, normalize(vNormal) * (gl_FrontFacing ? 1.0 : -1.0), _Smoothness, 1.0), 1);
}
