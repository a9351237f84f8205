shader Boats/Sea
// Waves by their place in the world, so that a boat sails over them. SeaWaves.cs knows the same ones.
fog off
shadow off
color _SeaTop #5C66B8
color _SeaMiddle #D993B6
color _SeaHorizon #FFCB9E
color _SeaGlow #FFB070
color _SeaDeep #3A4A92
color _SeaShallow #8A7BB8
vector _SeaSun -0.2 0.1 -0.97 0
variant _BLUE_TEARS
float _FoamSize 1

vertex:
void displace(inout Corner c) {
    vec2 p = (uObject * vec4(c.position, 1)).xz;
    float t = uTime.x, calm = 1.0 - smoothstep(14.0, 70.0, length(c.position.xz));
    float a = dot(p, vec2(0.496, 0.372)) + t * 0.85, b = dot(p, vec2(-0.52, 1.02)) + t * 1.25, d = dot(p, vec2(1.94, -0.48)) + t * 1.7;
    c.position.y += (0.06 * sin(a) + 0.034 * sin(b) + 0.014 * sin(d)) * calm;
    vec2 slope = 0.06 * cos(a) * vec2(0.496, 0.372) + 0.034 * cos(b) * vec2(-0.52, 1.02) + 0.014 * cos(d) * vec2(1.94, -0.48);
    c.normal = vec3(-slope.x * calm, 1.0, -slope.y * calm);
}

fragment:
vec4 shade() {
    vec3 from = uCameraPosition.xyz - vPosition;
    float away = length(from), t = uTime.x;
    vec3 v = from / away;
    vec2 p = vPosition.xz;
    float a = sin(p.x * 2.6 + p.y * 1.3 + t * 1.6 + 1.7 * sin(p.y * 1.1 - t * 0.6)), b = sin(p.y * 3.1 - p.x * 1.5 - t * 1.3 + 1.9 * sin(p.x * 0.9 + t * 0.5));
    float fine = 1.0 / (1.0 + away * 0.045);
    vec3 n = normalize(vNormal + vec3(a + 0.5 * b, 0.0, b - 0.5 * a) * (0.075 * fine));
    float facing = max(dot(n, v), 0.0), edge = 1.0 - facing;
    float mirror = 0.06 + 0.86 * edge * edge * edge;
    vec3 r = reflect(-v, n);
    r.y = abs(r.y);
    vec3 sky = mix(mix(_SeaHorizon.rgb, _SeaMiddle.rgb, smoothstep(0.0, 0.26, r.y)), _SeaTop.rgb, smoothstep(0.16, 0.7, r.y));
    vec3 c = mix(mix(_SeaDeep.rgb, _SeaShallow.rgb, 0.35 + 0.3 * a * b + 0.3 * facing), sky, mirror);
    float glint = max(dot(r, _SeaSun.xyz), 0.0);
    glint *= glint;
    glint *= glint;
    glint *= glint;
    float sharp = glint * glint;
    sharp *= sharp;
    sharp *= sharp;
    // A high sun would blind whoever looks down.
    c += _SeaGlow.rgb * ((glint * 0.14 + sharp * 0.9) * (1.0 - 0.85 * smoothstep(0.2, 0.6, _SeaSun.y)));
    // Strokes of light on the crests, as somebody would paint them.
    c += _SeaHorizon.rgb * (smoothstep(0.78, 0.95, a * b) * 0.13 * fine);
    if (_BLUE_TEARS) {
        // Small lives that shine where the water is stirred: in drifts, along the crests, and around the boats.
        float drift = smoothstep(-0.5, 0.8, sin(p.x * 0.31 + 0.8 * a + t * 0.1) + sin(p.y * 0.27 - 0.7 * b)), near = 1.0 / (1.0 + dot(vLocal.xz, vLocal.xz) * 0.09);
        float crest = 1.0 - smoothstep(0.0, 0.42, abs(a * b - 0.12)), spark = smoothstep(0.9, 1.0, sin(p.x * 17.0 + 3.0 * a) * sin(p.y * 15.0 + 3.0 * b + t));
        c += (vec3(0.02, 0.30, 0.62) * crest * crest * (drift * 0.55 + near) + vec3(0.35, 0.9, 1.0) * spark * (drift + near) * 0.7) * (fine * (1.0 - _FoamSize));
    }
    return vec4(mix(c, mix(_SeaHorizon.rgb, _SeaDeep.rgb, 0.16), smoothstep(35.0, 160.0, away) * 0.85), 1);
}
