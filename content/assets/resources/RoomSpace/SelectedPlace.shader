shader RoomSpace/SelectedPlace
// Under a cube that is dragged: green where it may go.
queue 2901
blend alpha
zwrite off
cull off
shadow off
fog off
tone off
color _OutlineColor #00FF0046

fragment:
vec4 shade() {
    vec2 from = 0.5 - abs(vUv.xy - 0.5);
    float edge = 1.0 - smoothstep(0.018, 0.022, min(from.x, from.y));
    vec3 tint = mix(_OutlineColor.rgb, vec3(0.9, 0.8, 0.6), 0.25);
    return vec4(tint, mix(_OutlineColor.a, 0.9, edge));
}
