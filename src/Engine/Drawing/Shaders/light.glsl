uniform sampler2DShadow uShadowMap;

vec3 toCamera() {
    return uCameraPosition.w > 0.5 ? -uCameraForward.xyz : normalize(uCameraPosition.xyz - vPosition);
}

/// The normal of the side that is seen. Corners are lit only where that is the front.
vec3 facing(vec3 normal) {
#ifdef VERTEX
    return normalize(normal);
#else
    return normalize(normal) * (gl_FrontFacing ? 1.0 : -1.0);
#endif
}

const vec2 disc[16] = vec2[](
    vec2(0.18, 0.02), vec2(-0.26, 0.24), vec2(0.04, -0.39), vec2(0.28, 0.36), vec2(-0.52, -0.09), vec2(0.50, -0.32), vec2(-0.17, 0.61), vec2(-0.30, -0.61),
    vec2(0.68, 0.24), vec2(-0.73, 0.35), vec2(0.38, -0.74), vec2(0.21, 0.86), vec2(-0.78, -0.48), vec2(0.93, -0.15), vec2(-0.58, 0.79), vec2(-0.04, -0.98));


/// 1 in the sun, 0 where its shadow is fullest.
float sunlight(vec3 normal) {
#if SHADOW_SAMPLES == 0
    return 1.0;
#else
#ifdef _ReceiveShadows
    if (_ReceiveShadows < 0.5 || _RECEIVE_SHADOWS_OFF) return 1.0;
#endif
#ifdef SHADED
    vec3 p = vShaded;
#else
    vec3 p = (uShadowMatrix * vec4(vPosition + normal * uShadow.z, 1)).xyz;
#endif
    vec3 edge = abs(p - 0.5);
    if (max(edge.x, max(edge.y, edge.z)) > 0.5) return 1.0;
    float r = uShadow.x * uShadow.y;
#if SHADOW_SAMPLES == 1
    float lit = texture(uShadowMap, p);
#elif SHADOW_SAMPLES == 4
    float lit = 0.25 * (texture(uShadowMap, p + vec3(-0.3, -0.7, 0) * r) + texture(uShadowMap, p + vec3(0.7, -0.3, 0) * r)
        + texture(uShadowMap, p + vec3(0.3, 0.7, 0) * r) + texture(uShadowMap, p + vec3(-0.7, 0.3, 0) * r));
#else
    float lit = 0.0;
    for (int i = 0; i < 16; i++) lit += texture(uShadowMap, p + vec3(disc[i] * r, 0));
    lit /= 16.0;
#endif
    return 1.0 - uSunDirection.w * (1.0 - lit);
#endif
}

struct Surface {
    vec3 albedo, normal;
    float gloss;    // 0 dull to 1 polished
    float shine;    // how strong the highlight is
    float wrap;     // how far the sun reaches round the edge
    float fill;     // light in the shadow
    vec3 bleed;     // what the edge of the shadow glows with
    float rim;
};

vec3 light(Surface s) {
    vec3 n = s.normal;
    float d = dot(n, uSunDirection.xyz);
    float lit = mix(s.fill, 1.0, sunlight(n));
    float sun = clamp((d + s.wrap) / (1.0 + s.wrap), 0.0, 1.0);
    sun = sun * (1.5 - 0.5 * sun) * lit;
#ifdef SIMPLE
    float edge = vSheen.x * s.rim;
    return s.albedo * (vAmbient + uSunColor.rgb * sun + 0.25 * edge) + uRim.rgb * edge + uSunColor.rgb * (vSheen.y * s.shine * (0.2 + 0.8 * lit));
#else
    vec3 v = toCamera();
    float away = 1.0 - clamp(dot(n, v), 0.0, 1.0);
    vec3 c = s.albedo * (ambient(n) + uSunColor.rgb * sun + lamps(vPosition, n));
    float edge = (d - 0.02) / 0.22;
    c += s.albedo * s.bleed * uSunColor.rgb * (exp(-edge * edge) * (0.4 + 0.6 * lit));
    c += (uRim.rgb + s.albedo * 0.25) * (away * away * away * (0.625 + 0.375 * n.y) * s.rim);
    if (s.shine > 0.0) c += uSunColor.rgb * (pow(max(dot(n, normalize(uSunDirection.xyz + v)), 0.0), mix(10.0, 100.0, s.gloss)) * s.shine * (0.2 + 0.8 * lit));
    return c;
#endif
}

/// Soft light on a plain surface; gloss is 0 to 1, shade darkens corners.
vec3 light(vec3 albedo, vec3 normal, float gloss, float shade) {
    return light(Surface(albedo, normal, gloss, gloss * 0.5, 0.15, 0.08, vec3(0), 1.0)) * shade;
}

/// Leaves out more and more pixels as a thing fades, without blending.
void fade(float alpha) {
#ifdef FADING
    ivec2 p = ivec2(gl_FragCoord.xy) & 3;
    int m = p.x ^ p.y;
    float limit = float((m & 1) << 3 | (p.x & 1) << 2 | (m & 2) | (p.x & 2) >> 1);
    if (alpha * 16.0 <= limit + 0.5) discard;
#endif
}

vec3 toHsv(vec3 c) {
    float most = max(c.r, max(c.g, c.b)), least = min(c.r, min(c.g, c.b)), range = most - least;
    float h = 0.0;
    if (range > 1e-5) h = most == c.r ? (c.g - c.b) / range : most == c.g ? 2.0 + (c.b - c.r) / range : 4.0 + (c.r - c.g) / range;
    return vec3(fract(h / 6.0), most > 0.0 ? range / most : 0.0, most);
}

vec3 fromHsv(vec3 c) {
    return c.z * mix(vec3(1), clamp(abs(fract(c.x + vec3(1, 2.0 / 3.0, 1.0 / 3.0)) * 6.0 - 3.0) - 1.0, 0.0, 1.0), c.y);
}
