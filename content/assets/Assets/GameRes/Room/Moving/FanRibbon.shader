shader Dot/Special/FanRibbon
// A ribbon in front of a fan. It hangs down, or flies ahead in the wind; v goes from its knot to its end.
cull off
float _AniLerp 0
float _Flutter 0
float _Long 0.46

vertex:
void displace(inout Corner c) {
    float t = c.uv.y, far = t * _Long;
    vec3 knot = c.position + vec3(0, far, 0);
    float lift = _AniLerp * (1.42 - 0.3 * t + 0.12 * sin(_Flutter * 2.0 + c.uv.x + t * 5.0));
    float wave = _AniLerp * t * 0.035;
    c.position = knot + vec3(wave * sin(_Flutter * 3.0 - t * 7.0), -cos(lift) * far + wave * sin(_Flutter * 5.0 - t * 9.0), sin(lift) * far);
    c.normal = vec3(0, sin(lift), cos(lift));
}

fragment:
vec4 shade() {
    return vec4(light(vColor.rgb, normalize(vNormal) * (gl_FrontFacing ? 1.0 : -1.0), 0.1, 1.0), 1.0);
}
