shader Square/Lightning
// Far off behind the roofs, in a soft glow.
queue 2900
blend alpha
zwrite off
cull off
fog off
shadow off
color _Bolt #FFF6CF
color _Glow #FFDFA6
float _Strength 0

fragment:
float way(vec2 p, vec2 a, vec2 b) {
    vec2 along = b - a;
    return length(p - a - along * clamp(dot(p - a, along) / dot(along, along), 0.0, 1.0));
}
vec4 shade() {
    vec2 p = vUv.xy * 2.0 - 1.0, q = vec2(p.x * 1.9, p.y);
    float d = min(min(way(q, vec2(0.14, 0.75), vec2(-0.12, 0.14)), way(q, vec2(-0.12, 0.14), vec2(0.13, 0.2))), way(q, vec2(0.13, 0.2), vec2(-0.08, -0.5)));
    // Thinner and thinner downwards.
    float wide = 0.04 + 0.03 * q.y, bolt = 1.0 - smoothstep(wide, wide + 0.03, d), glow = clamp(1.0 - dot(p, p), 0.0, 1.0);
    return vec4(mix(_Glow.rgb, _Bolt.rgb, bolt), max(bolt, 0.8 * glow * glow) * _Strength);
}
