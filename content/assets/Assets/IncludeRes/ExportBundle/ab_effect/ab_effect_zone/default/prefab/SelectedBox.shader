shader SelectedBox
// A frame around the cells that something would take. It grows from one cell: x is its width, y its depth.
queue 2900
blend alpha
zwrite off
cull off
shadow off
fog off
tone off
vector _ScaleDir 1 1 0 0
color _OutlineColor #00FF0064

vertex:
void displace(inout Corner c) {
    c.position = vec3(0.125 + (c.uv.x - 1.0) * _ScaleDir.x, 0, c.uv.y * _ScaleDir.y - 0.125);
    // A little before the floor or wall, as the room is seen.
    c.position += vec3(0.02) * mat3(uObject);
}

fragment:
vec4 shade() {
    vec2 size = _ScaleDir.xy, from = abs(vUv.xy - 0.5) * size - size * 0.5 + 0.1;
    float edge = length(max(from, 0.0)) + min(max(from.x, from.y), 0.0) - 0.1;
    float soft = fwidth(edge) + 0.001, inside = 1.0 - smoothstep(-soft, 0.0, edge);
    float line = smoothstep(-0.045 - soft, -0.045, edge);
    vec3 tint = mix(_OutlineColor.rgb, vec3(0.9, 0.8, 0.6), 0.22);
    return vec4(tint, inside * mix(_OutlineColor.a, 1.0, line * 0.85));
}
