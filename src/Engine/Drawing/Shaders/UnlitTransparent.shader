shader UnlitTransparent
queue 3000
blend alpha
zwrite off
cull off
shadow off
tone off
texture _BaseMap white
color _BaseColor #FFFFFF

fragment:
vec4 shade() {
    return _BaseMap_at(vUv.xy) * _BaseColor * vColor;
}
