shader Effects/ArrowPath
queue 3000
cull off
zwrite off
blend alpha
color _BaseColor #FFC94D
float _StartPos 0
float _EndPos 1
float _Alpha 1
float _Arrows 12
float _Speed 0.6

fragment:
// uv.x runs along the way, uv.y across it.
vec4 shade() {
    float along = vUv.x, side = abs(vUv.y - 0.5) * 2.0;
    float arrow = fract((along * _Arrows + side * 0.5) - uTime.x * _Speed);
    float edge = fwidth(along * _Arrows) + 0.02;
    float shown = smoothstep(0.45, 0.45 + edge, arrow) * (1.0 - smoothstep(0.95 - edge, 0.95, arrow)) * (1.0 - smoothstep(0.85, 1.0, side));
    float ends = smoothstep(_StartPos, _StartPos + 0.02, along) * (1.0 - smoothstep(_EndPos, _EndPos + 0.02, along));
    return vec4(_BaseColor.rgb, _BaseColor.a * _Alpha * ends * (0.25 * (1.0 - side) + 0.75 * shown));
}
