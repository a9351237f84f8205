shader RoomSpace/TransparentMaskWithDotline
// A place on the floor, framed with dots.
queue 2900
blend alpha
zwrite off
cull off
shadow off
fog off
tone off
color _Color #7CCDB2

fragment:
vec4 shade() {
    vec2 from = 0.5 - abs(vUv.xy - 0.5);
    float along = from.x < from.y ? vUv.y : vUv.x, near = min(from.x, from.y);
    float dots = step(fract(along * 16.0), 0.6) * (1.0 - smoothstep(0.018, 0.022, near));
    return vec4(_Color.rgb, max(0.18, dots));
}
