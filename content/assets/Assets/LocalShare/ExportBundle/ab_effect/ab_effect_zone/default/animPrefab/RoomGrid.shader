shader RoomGrid
// The cells of a floor or a wall, x wide and y deep from the corner.
queue 2890
blend alpha
zwrite off
cull off
shadow off
fog off
tone off
vector _Size 4 4 0 0
color _Color #FFFFFFB0

vertex:
void displace(inout Corner c) {
    c.position = vec3(c.uv.x * _Size.x, 0, c.uv.y * _Size.y);
    c.position += vec3(0.01) * mat3(uObject);
}

fragment:
vec4 shade() {
    vec2 cells = vUv.xy * _Size.xy * 4.0, wide = fwidth(cells) + 0.001;
    vec2 near = abs(fract(cells + 0.5) - 0.5), four = abs(fract(cells / 4.0 + 0.5) - 0.5) * 4.0;
    float thin = 1.0 - min(smoothstep(wide.x * 0.5, wide.x * 1.2, near.x), smoothstep(wide.y * 0.5, wide.y * 1.2, near.y));
    float thick = 1.0 - min(smoothstep(wide.x, wide.x * 2.0, four.x), smoothstep(wide.y, wide.y * 2.0, four.y));
    return vec4(_Color.rgb, _Color.a * max(thin * 0.4, thick * 0.8));
}
