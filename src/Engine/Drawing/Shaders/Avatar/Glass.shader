shader Avatar/Glass
queue 2980
blend premultiplied
zwrite off
shadow off
cull off
color _BaseColor 1 1 1 0.25
// Its queue counted from 2000, for those who move the whole avatar.
float _QueueOffset 980
float _DitherAlpha 1

fragment:
vec4 shade() {
    vec3 n = normalize(vNormal), v = toCamera();
    float away = 1.0 - abs(dot(n, v));
    float gleam = pow(max(dot(n, normalize(uSunDirection.xyz + v)), 0.0), 60.0) + smoothstep(0.02, 0.0, abs(dot(n.xy, vec2(0.7, 0.5)) - 0.12)) * 0.12;
    float a = _BaseColor.a + away * away * 0.4;
    return vec4(vColor.rgb * _BaseColor.rgb * light(vec3(0.8), n, 0.0, 1.0) * a + uSunColor.rgb * gleam, a) * _DitherAlpha;
}
