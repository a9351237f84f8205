layout(std140) uniform Frame {
    mat4 uViewProjection, uView, uProjection, uShadowMatrix;
    vec4 uCameraPosition;  // w: 1 for an orthographic camera
    vec4 uCameraForward;
    vec4 uTime;            // seconds, seconds since the last frame
    vec4 uTarget;          // width, height, 1 / width, 1 / height
    vec4 uSunDirection;    // towards the sun; w: how dark its shadow is
    vec4 uSunColor;
    vec4 uShadow;          // texel, softness in texels, bias along the normal, rings of samples
    vec4 uRim;
    vec4 uFogColor;
    vec4 uFog;             // mode (1 linear, 2 exponential, 3 squared), density, start, end
    vec4 uProbe[9];
    vec4 uLightCount;
    vec4 uLightPosition[10];   // w: 1 / range, 0 for a directional light
    vec4 uLightColor[10];
    vec4 uLightDirection[10];  // w: cosine of half the cone, -2 for none
    ivec4 uLightMask[10];      // x: layers, y: cosine of the inner cone as bits
};

layout(std140) uniform Object {
    mat4 uObject;
    ivec4 uObjectInfo;  // first bone, sRGB vertex colours, layer bit, rendering layers
    ivec4 uInstances;   // of particles: the first one, how they face
};

/// A texture's colour without its alpha in it; pictures that cameras drew have it there.
vec4 texel(sampler2D t, vec4 size, vec2 uv) {
    vec4 c = texture(t, uv);
    if (size.x < 0.0) c.rgb /= max(c.a, 0.0001);
    return c;
}

// Fitted curves, right to a tenth of a step of 8 bits: powers are slow without a graphics card.
vec3 toLinear(vec3 c) { return mix(c / 12.92, 0.0010637 + c * (0.0280789 + c * (0.5619657 + c * (0.5238428 - c * 0.1153893))), step(0.04045, c)); }
vec3 toSrgb(vec3 c) {
    c = max(c, 0.0);
    vec3 root = sqrt(c);
    return mix(c * 12.92, 0.8322651 * root + 0.2993599 * sqrt(root) - 0.0547981 * c - 0.077175, step(0.0031308, c));
}

float bend(float x) {
    float t = (x - 0.65) / 0.35;
    return 1.0 - 0.35 / (1.0 + t + 0.55 * t * t);
}

/// Leaves most colours as they are and bends the brightest into white, mostly along their hue.
vec3 toneCurve(vec3 x) {
    x = max(mix(vec3(dot(x, vec3(0.3, 0.6, 0.1))), x, 1.06), 0.0);
    float most = max(x.r, max(x.g, x.b));
    if (most <= 0.65) return x;
    return mix(x * (bend(most) / most), vec3(1), 0.25 * clamp(most - 0.9, 0.0, 1.0));
}

/// A picture's colour as it is stored, for shaders with "light encoded".
vec4 stored(vec4 c) {
#ifdef DECODES
    c.rgb = toSrgb(c.rgb);
#endif
    return c;
}

vec4 texel(sampler2D t, vec4 size, vec2 uv, float blur) {
#ifdef VERTEX
    vec4 c = texture(t, uv);
#else
    vec4 c = texture(t, uv, blur);
#endif
    if (size.x < 0.0) c.rgb /= max(c.a, 0.0001);
    return c;
}

/// Light from all around on a surface that faces there.
vec3 ambient(vec3 n) {
    return max(vec3(0), uProbe[0].rgb + uProbe[1].rgb * n.y + uProbe[2].rgb * n.z + uProbe[3].rgb * n.x
        + uProbe[4].rgb * n.x * n.y + uProbe[5].rgb * n.y * n.z + uProbe[6].rgb * (3.0 * n.z * n.z - 1.0)
        + uProbe[7].rgb * n.x * n.z + uProbe[8].rgb * (n.x * n.x - n.y * n.y));
}

/// Light of all lamps on a place.
vec3 lamps(vec3 place, vec3 n) {
    vec3 sum = vec3(0);
    for (int i = 0; i < int(uLightCount.x); i++) {
        if ((uLightMask[i].x & uObjectInfo.z) == 0) continue;
        vec3 to = uLightPosition[i].xyz - place * step(1e-6, uLightPosition[i].w);
        float d = length(to), near = 1.0, part = d * uLightPosition[i].w;
        vec3 l = to / max(d, 1e-4);
        if (part > 0.0) near = clamp(1.0 - part * part * part * part, 0.0, 1.0) / (1.0 + 8.0 * part * part);
        if (uLightDirection[i].w > -1.5)
            near *= smoothstep(uLightDirection[i].w, intBitsToFloat(uLightMask[i].y), -dot(l, uLightDirection[i].xyz));
        sum += uLightColor[i].rgb * near * clamp(dot(n, l) * 0.8 + 0.2, 0.0, 1.0);
    }
    return sum;
}
