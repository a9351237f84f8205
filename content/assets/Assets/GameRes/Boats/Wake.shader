shader Boats/Wake
// Foam around a boat, and two lines behind it as long as it has way on.
queue 2950
blend alpha
zwrite off
fog off
shadow off
color _SeaHorizon #FFCB9E
float _Way 0
float _Speed 0

vertex:
void displace(inout Corner c) {
    vec2 p = (uObject * vec4(c.position, 1)).xz;
    float t = uTime.x;
    c.position.y += 0.06 * sin(dot(p, vec2(0.496, 0.372)) + t * 0.85) + 0.034 * sin(dot(p, vec2(-0.52, 1.02)) + t * 1.25) + 0.014 * sin(dot(p, vec2(1.94, -0.48)) + t * 1.7) + 0.02;
}

fragment:
vec4 shade() {
    vec2 q = vLocal.xz;
    float t = uTime.x, rough = 0.05 * sin(q.y * 7.0 + _Way * 5.0 + t) + 0.04 * sin(q.x * 11.0 - t * 1.3 + q.y * 3.0);
    float hull = length(vec2(q.x / 0.6, (q.y + 0.02) / 1.52)) + rough;
    float ring = smoothstep(0.94, 1.0, hull) * (1.0 - smoothstep(1.02, 1.16 + 0.08 * _Speed, hull));
    float shadow = (1.0 - smoothstep(1.0, 1.45, hull)) * 0.28;
    float behind = max(-q.y - 0.9, 0.0), side = abs(abs(q.x) - 0.3 - behind * 0.24) + rough * 0.6;
    float trail = (1.0 - smoothstep(0.02, 0.07 + behind * 0.035, side)) * smoothstep(0.1, 0.8, behind) * (1.0 - smoothstep(2.0, 5.0, behind)) * clamp(_Speed, 0.0, 1.0);
    float foam = max(ring * 0.75, trail * 0.5);
    vec3 light = mix(_SeaHorizon.rgb, vec3(1), 0.45);
    return vec4(mix(vec3(0.03, 0.05, 0.14), light, foam / max(foam + shadow, 0.001)), max(foam, shadow));
}
