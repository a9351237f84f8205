shader Avatar/Cloth
// Vertex colours carry the cloth's own; their alpha is its shine.
corners lit
texture _BaseMap white
color _BaseColor #FFFFFF
color _EmissionColor 0 0 0 1
float _ReceiveShadows 1
keyword _RECEIVE_SHADOWS_OFF
float _QueueOffset 0
float _DitherAlpha 1

fragment:
vec4 shade() {
    fade(_DitherAlpha);
    vec3 c = _BaseMap_at(vUv.xy).rgb * vColor.rgb * _BaseColor.rgb;
    vec3 n = facing(vNormal);
    Surface s = Surface(c, n, vColor.a, vColor.a * 0.5, 0.12, 0.10, vec3(0), 1.0);
    return vec4(light(s) + _EmissionColor.rgb, 1);
}
