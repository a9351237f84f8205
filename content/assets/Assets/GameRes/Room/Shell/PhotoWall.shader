shader Room/PhotoWall
// One picture gives way to the next from left to right. Each is cut around its middle.
texture _BaseMap white
texture _ImageMapA clear
texture _ImageMapB clear
vector _PartA 1 1 0 0
vector _PartB 1 1 0 0
float _Turn 1
float _Smoothness 0.3

fragment:
vec4 over(vec4 below, vec4 above) { return vec4(mix(below.rgb, above.rgb, above.a), 1.0); }

vec4 shade() {
    vec4 own = texel(_BaseMap, _BaseMap_Size, vUv.xy);
    vec4 a = over(own, texel(_ImageMapA, _ImageMapA_Size, vUv.xy * _PartA.xy + _PartA.zw));
    vec4 b = over(own, texel(_ImageMapB, _ImageMapB_Size, vUv.xy * _PartB.xy + _PartB.zw));
    float edge = _Turn * 1.2 - 0.1;
    vec3 c = mix(a.rgb, b.rgb, smoothstep(-0.1, 0.1, edge - vUv.x));
    return vec4(light(c, normalize(vNormal), _Smoothness, 1.0), 1.0);
}
