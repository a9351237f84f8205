shader UI/CameraInMask
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
fog off
shadow off
texture _InputTex clear
float _Width 540
float _Height 1170
float _MaskScale 1
float _MaskRotation 0
float _MaskOffsetX 0
float _MaskOffsetY 0
float _OutlineWidth 0.1
float _OutlineWidth2 0.1
color _OutlineColor #FFFFFF
color _OutlineColor2 #F2776B

fragment:
// A flower that opens: nothing at scale 0, the whole screen at 1. Two rims go before it.
vec4 shade() {
    vec2 size = vec2(_Width, _Height);
    vec2 p = (vUv.xy - 0.5) * size * 2.0 / length(size) - vec2(_MaskOffsetX, _MaskOffsetY);
    float petals = 1.0 + 0.05 * cos(atan(p.y, p.x) * 7.0 + radians(_MaskRotation));
    float r = length(p) / petals * 0.95, soft = fwidth(r), rims = min(_MaskScale * 4.0, 1.0);
    float first = _MaskScale + _OutlineWidth * rims * 0.3, second = first + _OutlineWidth2 * rims * 0.3;
    vec4 c = texel(_InputTex, _InputTex_Size, vUv.xy);
    c = mix(c, _OutlineColor, smoothstep(_MaskScale - soft, _MaskScale, r));
    c = mix(c, _OutlineColor2, smoothstep(first - soft, first, r));
    c.a *= 1.0 - smoothstep(second - soft, second, r);
    return c * vColor;
}
