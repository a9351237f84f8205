shader World/Text
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
fog on
shadow off
texture _MainTex clear
color _FaceColor #FFFFFF
float _FaceDilate 0
color _OutlineColor #000000
float _OutlineWidth 0
keyword UNDERLAY_ON
color _UnderlayColor #00000080
float _UnderlayDilate 0
float _UnderlayOffsetX 0
float _UnderlayOffsetY 0
float _UnderlaySoftness 0
keyword ALPHA_CLIP
uses text

fragment:
vec4 shade() {
    return drawGlyph(vUv.xy, vColor);
}
