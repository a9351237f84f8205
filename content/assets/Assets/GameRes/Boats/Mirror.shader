shader Boats/Mirror
// The boat and who sits in it once more, where the water shows them: rough shapes that the waves tear apart.
queue 2940
blend alpha
zwrite off
fog off
shadow off
color _SeaHorizon #FFCB9E
float _SeaLanterns 0

vertex:
void displace(inout Corner c) {
    // Only water between the eye and the boat shows it: the rest of the disc is folded away.
    const float wide = 2.4, behind = 1.4;
    vec2 eye = uCameraPosition.xz - uObject[3].xz;
    float far = length(eye);
    if (far > wide * 1.2) {
        vec2 way = -eye / far, at = mat2(uObject[0].xz, uObject[2].xz) * c.position.xz - eye;
        float ahead = clamp(dot(at, way), 0.0, far + behind), most = ahead * wide / sqrt(far * far - wide * wide);
        at = way * ahead + vec2(-way.y, way.x) * clamp(dot(at, vec2(-way.y, way.x)), -most, most) + eye;
        c.position.xz = at * mat2(uObject[0].xz, uObject[2].xz);
    }
    vec2 p = (uObject * vec4(c.position, 1)).xz;
    float t = uTime.x;
    c.position.y += 0.06 * sin(dot(p, vec2(0.496, 0.372)) + t * 0.85) + 0.034 * sin(dot(p, vec2(-0.52, 1.02)) + t * 1.25) + 0.014 * sin(dot(p, vec2(1.94, -0.48)) + t * 1.7) + 0.015;
}

fragment:
// 1 where the way goes through the middle of this ball, below 0 where it misses.
float meet(vec3 from, vec3 way, vec3 middle, vec3 size) {
    vec3 p = (from - middle) / size, q = way / size;
    float nearest = max(-dot(p, q) / dot(q, q), 0.0);
    p += q * nearest;
    return 1.0 - dot(p, p);
}

vec4 shade() {
    vec2 p = vPosition.xz;
    float t = uTime.x, a = sin(p.x * 2.6 + p.y * 1.3 + t * 1.6 + 1.7 * sin(p.y * 1.1 - t * 0.6)), b = sin(p.y * 3.1 - p.x * 1.5 - t * 1.3 + 1.9 * sin(p.x * 0.9 + t * 0.5));
    vec3 v = normalize(uCameraPosition.xyz - vPosition), n = normalize(vec3(0.055 * (a + 0.5 * b), 1.0, 0.055 * (b - 0.5 * a)));
    vec3 r = reflect(-v, n);
    vec3 way = vec3(r.x, abs(r.y), r.z) * mat3(uObject), from = vec3(vLocal.x, 0.0, vLocal.z);
    float hull = meet(from, way, vec3(0.0, 0.1, 0.0), vec3(0.72, 0.5, 1.66)), body = meet(from, way, vec3(0.0, 0.85, -0.3), vec3(0.32, 0.5, 0.28)), head = meet(from, way, vec3(0.0, 1.5, -0.3), vec3(0.38, 0.36, 0.38));
    float pole = meet(from, way, vec3(0.1, 1.1, -1.5), vec3(0.08, 0.8, 0.08)), lantern = meet(from, way, vec3(0.56, 1.62, -1.16), vec3(0.17, 0.2, 0.17)), glow = meet(from, way, vec3(0.56, 1.62, -1.16), vec3(0.9, 1.5, 0.9));
    vec4 c = vec4(0.36, 0.17, 0.1, smoothstep(0.0, 0.3, pole) * 0.7);
    c = mix(c, vec4(0.86, 0.55, 0.5, 1), smoothstep(0.0, 0.25, max(body, head)));
    c = mix(c, vec4(0.95, 0.84, 0.72, 1), smoothstep(0.0, 0.12, hull));
    // As much light as the sky has.
    c.rgb *= min(dot(_SeaHorizon.rgb, vec3(0.4)), 1.0);
    c = mix(c, vec4(mix(c.rgb, vec3(1.0, 0.8, 0.5), _SeaLanterns), 1), smoothstep(0.0, 0.2, lantern));
    float shine = max(glow, 0.0) * _SeaLanterns;
    c = mix(c, vec4(1.0, 0.6, 0.26, 1), shine * shine * 0.8 * (1.0 - c.a * 0.5));
    float slant = 1.0 - max(dot(n, v), 0.0);
    return vec4(c.rgb, c.a * (0.16 + 0.5 * slant * slant) * (1.0 - smoothstep(3.2, 4.5, length(vLocal.xz))));
}
