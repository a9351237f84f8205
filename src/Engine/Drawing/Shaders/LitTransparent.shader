shader LitTransparent
queue 3000
blend alpha
zwrite off
shadow off
texture _MainTex white
color _BaseColor #FFFFFF
float _Gloss 0.5

fragment:
vec4 shade() {
    vec4 c = texture(_MainTex, vUv.xy * _MainTex_ST.xy + _MainTex_ST.zw) * _BaseColor;
    return vec4(light(c.rgb * vColor.rgb, normalize(vNormal), _Gloss, 1.0), c.a);
}
