shader Avatar/Makeup
// Up to six pictures over a face's texture, each in a rectangle of its own.
cull off
ztest disabled
zwrite off
tone off
fog off
shadow off
texture _MainTex white
texture _AddedTex1 clear
texture _AddedTex2 clear
texture _AddedTex3 clear
texture _AddedTex4 clear
texture _AddedTex5 clear
texture _AddedTex6 clear
color _LayerColor1 #FFFFFF
color _LayerColor2 #FFFFFF
color _LayerColor3 #FFFFFF
color _LayerColor4 #FFFFFF
color _LayerColor5 #FFFFFF
color _LayerColor6 #FFFFFF
keyword _TEXADD2
keyword _TEXADD3
keyword _TEXADD4
keyword _TEXADD5
keyword _TEXADD6

fragment:
vec3 over(vec3 below, vec4 layer, vec4 color, vec2 at) {
    vec2 inside = step(vec2(0.0), at) * step(at, vec2(1.0));
    return mix(below, layer.rgb * color.rgb, layer.a * color.a * inside.x * inside.y);
}

vec4 shade() {
    vec4 c = texture(_MainTex, vUv.xy);
    int layers = _TEXADD6 ? 6 : _TEXADD5 ? 5 : _TEXADD4 ? 4 : _TEXADD3 ? 3 : _TEXADD2 ? 2 : 1;
    vec2 at = vUv.xy * _AddedTex1_ST.xy + _AddedTex1_ST.zw;
    c.rgb = over(c.rgb, texture(_AddedTex1, at), _LayerColor1, at);
    if (layers > 1) { at = vUv.xy * _AddedTex2_ST.xy + _AddedTex2_ST.zw; c.rgb = over(c.rgb, texture(_AddedTex2, at), _LayerColor2, at); }
    if (layers > 2) { at = vUv.xy * _AddedTex3_ST.xy + _AddedTex3_ST.zw; c.rgb = over(c.rgb, texture(_AddedTex3, at), _LayerColor3, at); }
    if (layers > 3) { at = vUv.xy * _AddedTex4_ST.xy + _AddedTex4_ST.zw; c.rgb = over(c.rgb, texture(_AddedTex4, at), _LayerColor4, at); }
    if (layers > 4) { at = vUv.xy * _AddedTex5_ST.xy + _AddedTex5_ST.zw; c.rgb = over(c.rgb, texture(_AddedTex5, at), _LayerColor5, at); }
    if (layers > 5) { at = vUv.xy * _AddedTex6_ST.xy + _AddedTex6_ST.zw; c.rgb = over(c.rgb, texture(_AddedTex6, at), _LayerColor6, at); }
    return c;
}
