shader Unlit
tone off
texture _BaseMap white
color _BaseColor #FFFFFF

fragment:
vec4 shade() {
    return texel(_BaseMap, _BaseMap_Size, vUv.xy * _BaseMap_ST.xy + _BaseMap_ST.zw) * _BaseColor * vColor;
}
