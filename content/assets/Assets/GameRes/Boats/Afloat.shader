shader Boats/Afloat
// Lies on the waves, and is lit as all else; what shines by itself says so in its colour's last number.
fog off
shadow off
float _DitherAlpha 1
float _Glow 0

vertex:
void displace(inout Corner c) {
    vec2 p = (uObject * vec4(c.position, 1)).xz;
    float t = uTime.x;
    c.position.y += 0.06 * sin(dot(p, vec2(0.496, 0.372)) + t * 0.85) + 0.034 * sin(dot(p, vec2(-0.52, 1.02)) + t * 1.25) + 0.014 * sin(dot(p, vec2(1.94, -0.48)) + t * 1.7);
}

fragment:
vec4 shade() {
    fade(_DitherAlpha);
    vec3 n = normalize(vNormal);
    return vec4(mix(light(vColor.rgb, n, 0.1, 1.0), vColor.rgb * 1.15, _Glow), 1);
}
