shader UnlitTransparent
queue 3000
blend alpha
zwrite off
cull off
shadow off
tone off
texture _MainTex white
color _BaseColor #FFFFFF

fragment:
vec4 shade() {
    return texel(_MainTex, _MainTex_Size, vUv.xy * _MainTex_ST.xy + _MainTex_ST.zw) * _BaseColor * vColor;
}
