shader Lit
// A soft plain surface: colour, texture, vertex colours, gloss.
texture _BaseMap white
color _BaseColor #FFFFFF
float _Smoothness 0.2
color _EmissionColor 0 0 0 1
float _ReceiveShadows 1
keyword _RECEIVE_SHADOWS_OFF
float _DitherAlpha 1

fragment:
vec4 shade() {
    fade(_DitherAlpha);
    vec4 c = _BaseMap_at(vUv.xy) * _BaseColor;
    vec3 n = normalize(vNormal) * (gl_FrontFacing ? 1.0 : -1.0);
    vec3 lit = light(c.rgb * vColor.rgb, n, _Smoothness, 1.0);
    return vec4(lit + _EmissionColor.rgb, c.a);
}
