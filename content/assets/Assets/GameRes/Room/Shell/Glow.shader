shader LampGlow
// Warm air around a lamp, always turned to whoever looks. Its material lets it brighten what is dark, and hardly what is bright.
queue 3020
blend add
zwrite off
cull off
shadow off
fog off
float _Wide 1.5
color _Color #FFB066

vertex:
void displace(inout Corner c) {
    vec2 at = (c.uv.xy - 0.5) * _Wide;
    vec3 right = vec3(uView[0][0], uView[1][0], uView[2][0]), up = vec3(uView[0][1], uView[1][1], uView[2][1]), near = vec3(uView[0][2], uView[1][2], uView[2][2]);
    c.position = (right * at.x + up * at.y + near * 0.3) * mat3(uObject);
}

fragment:
vec4 shade() {
    float from = clamp(1.0 - length(vUv.xy - 0.5) * 2.0, 0.0, 1.0);
    return vec4(_Color.rgb * (from * from * 0.6), 1.0);
}
