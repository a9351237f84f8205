shader Avatar/Frost
// A layer of ice over what is drawn already.
queue 3000
zwrite on
ztest less
blend alpha
shadow off
fog off
// Below this height nothing is frozen yet.
float _ClipY 0

vertex:
void displace(inout Corner c) { c.position += normalize(c.normal + vec3(0, 1e-5, 0)) * 0.004; }

fragment:
vec3 chance(vec3 p) {
    return fract(sin(vec3(dot(p, vec3(127.1, 311.7, 74.7)), dot(p, vec3(269.5, 183.3, 246.1)), dot(p, vec3(113.5, 271.9, 124.6)))) * 43758.5453);
}

/// How far the nearest grain of ice is and how much further the next, and which it is.
vec3 grains(vec3 p) {
    vec3 corner = floor(p - 0.5), nearest = vec3(9, 9, 0);
    for (int i = 0; i < 8; i++) {
        vec3 cell = corner + vec3(i & 1, i >> 1 & 1, i >> 2), at = chance(cell);
        float d = distance(cell + 0.15 + 0.7 * at, p);
        if (d < nearest.x) nearest = vec3(d, nearest.x, at.x);
        else nearest.y = min(nearest.y, d);
    }
    return vec3(nearest.x, nearest.y - nearest.x, nearest.z);
}

vec4 shade() {
    vec3 large = grains(vLocal * 6.0);
    float above = vPosition.y - _ClipY + 0.15 + 0.2 * large.z;
    if (above < 0.0) discard;
    vec3 small = grains(vLocal * 22.0);
    vec3 n = normalize(vNormal), v = uCameraPosition.w > 0.5 ? -uCameraForward.xyz : normalize(uCameraPosition.xyz - vPosition);
    float away = 1.0 - clamp(dot(n, v), 0.0, 1.0);
    float crack = 1.0 - smoothstep(0.01, 0.05, large.y);
    float snow = smoothstep(0.45, 0.75, n.y + 0.35 * (small.z - 0.5));
    float white = clamp(0.25 * large.z + 0.15 * small.z + 0.4 * crack + snow + away * away, 0.0, 1.0);
    float sun = 0.62 + 0.38 * clamp(dot(n, uSunDirection.xyz), 0.0, 1.0);
    vec3 ice = mix(vec3(0.22, 0.52, 0.85), vec3(0.93, 0.98, 1.0), white) * sun;
    float glint = step(0.93, small.z) * (1.0 - smoothstep(0.05, 0.2, small.x));
    return vec4(ice + glint, clamp(0.45 + 0.5 * white, 0.0, 0.95) * smoothstep(0.0, 0.08, above));
}
