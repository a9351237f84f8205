shader WindowPane
// The sky behind a window, when the room's light has a colour for it. Without one the pane is as it was made.
queue 2990
blend alpha
zwrite off
cull off
shadow off
fog off
texture _EmissionMap white
color _EmissionColor 0 0 0 1

fragment:
vec4 shade() {
    vec4 sky = _EmissionMap_at(vUv.xy);
    float glows = clamp(4.0 * max(_EmissionColor.r, max(_EmissionColor.g, _EmissionColor.b)), 0.0, 1.0);
    return vec4(sky.rgb * _EmissionColor.rgb, sky.a * glows);
}
