shader Avatar/Fur
// One shell of fur over a piece of cloth: thinner the further out it is. Buttons, which shine, have none.
texture _BaseMap white
color _BaseColor #FFFFFF
color _EmissionColor 0 0 0 1
float _FurLength 0.014
float _LayerCount 10
float _Shell 1
float _Strands 150
float _QueueOffset 0
float _DitherAlpha 1
shadow off

vertex:
void displace(inout Corner c) {
    float out1 = _Shell / _LayerCount;
    // Where the hair grows, before anything moves it.
    c.uv1 = vec4(c.position, out1);
    c.position += (normalize(c.normal) - vec3(0, 0.55 * out1, 0)) * _FurLength * out1;
}

fragment:
float random1(vec3 p) { return fract(sin(dot(p, vec3(12.9898, 78.233, 37.719))) * 43758.5453); }

vec4 shade() {
    fade(_DitherAlpha);
    vec3 at = vUv1.xyz * _Strands, cell = floor(at);
    float grown = random1(cell), away = length(fract(at) - 0.5) * 1.35;
    if (vColor.a > 0.3 || vUv1.w > 0.35 + 0.65 * grown || away > 1.0 - 0.75 * vUv1.w) discard;
    vec3 c = _BaseMap_at(vUv.xy).rgb * vColor.rgb * _BaseColor.rgb * (0.78 + 0.30 * vUv1.w + 0.08 * grown);
    Surface s = Surface(c, normalize(vNormal), 0.0, 0.0, 0.20, 0.16, vec3(0), 1.0);
    return vec4(light(s) + _EmissionColor.rgb, 1);
}
