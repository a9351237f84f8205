uniform sampler2DShadow uShadowMap;

vec3 toCamera() {
    return uCameraPosition.w > 0.5 ? -uCameraForward.xyz : normalize(uCameraPosition.xyz - vPosition);
}

/// 1 in the sun, 0 where its shadow is fullest.
float sunlight(vec3 normal) {
    if (uSunDirection.w <= 0.0) return 1.0;
    vec3 p = (uShadowMatrix * vec4(vPosition + normal * uShadow.z, 1)).xyz;
    if (any(lessThan(p, vec3(0))) || any(greaterThan(p, vec3(1)))) return 1.0;
    float lit;
    float r = uShadow.x * uShadow.y;
    if (uShadow.w < 0.5) {
        lit = texture(uShadowMap, p);
    } else if (uShadow.w < 1.5) {
        lit = 0.25 * (texture(uShadowMap, p + vec3(-0.35, -0.85, 0) * r) + texture(uShadowMap, p + vec3(0.85, -0.35, 0) * r)
            + texture(uShadowMap, p + vec3(0.35, 0.85, 0) * r) + texture(uShadowMap, p + vec3(-0.85, 0.35, 0) * r));
    } else {
        lit = 0.0;
        for (int i = 0; i < 21; i++) {
            float a = float(i) * 2.39996;
            lit += texture(uShadowMap, p + vec3(cos(a), sin(a), 0) * r * 1.6 * sqrt((float(i) + 0.5) / 21.0));
        }
        lit /= 21.0;
    }
    vec2 edge = smoothstep(vec2(0.5), vec2(0.45), abs(p.xy - 0.5));
    return 1.0 - uSunDirection.w * edge.x * edge.y * (1.0 - lit);
}

vec3 ambient(vec3 n) {
    return max(vec3(0), uProbe[0].rgb + uProbe[1].rgb * n.y + uProbe[2].rgb * n.z + uProbe[3].rgb * n.x
        + uProbe[4].rgb * n.x * n.y + uProbe[5].rgb * n.y * n.z + uProbe[6].rgb * (3.0 * n.z * n.z - 1.0)
        + uProbe[7].rgb * n.x * n.z + uProbe[8].rgb * (n.x * n.x - n.y * n.y));
}

vec3 lamps(vec3 n) {
    vec3 sum = vec3(0);
    for (int i = 0; i < int(uLightCount.x); i++) {
        if ((uLightMask[i].x & uObjectInfo.z) == 0) continue;
        vec3 to = uLightPosition[i].xyz - vPosition * step(1e-6, uLightPosition[i].w);
        float d = length(to);
        vec3 l = to / max(d, 1e-4);
        float near = uLightPosition[i].w > 0.0 ? clamp(1.0 - pow(d * uLightPosition[i].w, 4.0), 0.0, 1.0) / (1.0 + 8.0 * d * d * uLightPosition[i].w * uLightPosition[i].w) : 1.0;
        if (uLightDirection[i].w > -1.5)
            near *= smoothstep(uLightDirection[i].w, intBitsToFloat(uLightMask[i].y), -dot(l, uLightDirection[i].xyz));
        sum += uLightColor[i].rgb * near * clamp(dot(n, l) * 0.8 + 0.2, 0.0, 1.0);
    }
    return sum;
}

/// Soft light on a plain surface: wrapped sun, sky and ground, lamps, a thin rim. Gloss is 0 to 1.
vec3 light(vec3 albedo, vec3 n, float gloss, float shade) {
    vec3 v = toCamera();
    float sun = smoothstep(-0.2, 0.8, dot(n, uSunDirection.xyz)) * mix(0.1, 1.0, sunlight(n));
    float rim = pow(1.0 - clamp(dot(n, v), 0.0, 1.0), 3.2) * (0.22 + 0.45 * max(n.y, 0.0));
    float shine = pow(max(dot(n, normalize(uSunDirection.xyz + v)), 0.0), mix(16.0, 90.0, gloss)) * gloss * sun;
    return albedo * (ambient(n) * shade + uSunColor.rgb * sun * mix(1.0, shade, 0.3) + lamps(n))
        + uRim.rgb * rim * shade + uSunColor.rgb * 0.3 * shine;
}
