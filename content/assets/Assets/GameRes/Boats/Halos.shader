shader Boats/Halos
// Warm air around lights on the water. Its corners lie in the middle of each.
queue 3020
blend add
zwrite off
cull off
fog off
shadow off
color _Color #FF9E4D
float _Wide 0.9
float _DitherAlpha 1

vertex:
void displace(inout Corner c) {
    vec2 at = (c.uv.xy - 0.5) * _Wide;
    vec3 right = vec3(uView[0][0], uView[1][0], uView[2][0]), up = vec3(uView[0][1], uView[1][1], uView[2][1]);
    c.position += (right * at.x + up * at.y) * mat3(uObject);
}

fragment:
vec4 shade() {
    float from = clamp(1.0 - length(vUv.xy - 0.5) * 2.0, 0.0, 1.0);
    return vec4(_Color.rgb * (from * from * 0.5 * _DitherAlpha), 1);
}
