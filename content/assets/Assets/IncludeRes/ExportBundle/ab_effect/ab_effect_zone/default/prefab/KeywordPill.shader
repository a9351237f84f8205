shader KeywordPill
// A white pill with a rim in the colour of a mood, and a small tail to the head below it. It hides words behind it.
queue 2990
blend alpha
zwrite on
cull off
shadow off
fog off
tone off
color _Rim #FFFFFF
vector _Extent 1 0.4

fragment:
vec4 shade() {
    vec2 extent = _Extent.xy, p = (vUv.xy - 0.5) * extent;
    float tail = extent.y * 0.16;
    vec2 q = vec2(p.x, p.y - tail * 0.5), inner = extent * 0.5 - vec2(0.0, tail * 0.5);
    float edge = length(max(abs(q) - inner + inner.y, 0.0)) - inner.y;
    float point = (abs(p.x) + abs(q.y + inner.y - tail * 0.2)) * 0.707 - tail * 0.84;
    edge = min(edge, point);
    float soft = fwidth(edge) + 0.0005;
    if (edge > 0.0) discard;
    return vec4(mix(vec3(1.0), _Rim.rgb, smoothstep(-soft, soft, edge + 0.034)), 1.0 - smoothstep(-soft, 0.0, edge));
}
