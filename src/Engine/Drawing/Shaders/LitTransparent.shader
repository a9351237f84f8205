shader LitTransparent
queue 3000
blend alpha
zwrite off
shadow off
texture _BaseMap white
color _BaseColor #FFFFFF
float _Smoothness 0.5

fragment:
vec4 shade() {
    vec4 c = _BaseMap_at(vUv.xy) * _BaseColor;
    return vec4(light(c.rgb * vColor.rgb, normalize(vNormal), _Smoothness, 1.0), c.a);
}
