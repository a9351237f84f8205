in vec3 vPosition, vNormal, vLocal;
in vec4 vUv, vUv1, vColor, vTangent;
flat in vec4 vUv1Flat;
#ifdef SIMPLE
in vec3 vAmbient;
in vec2 vSheen;  // of the edge, of the sun
#endif
#ifdef SHADED
in vec3 vShaded;  // its place in the shadow map
#endif
layout(location = 0) out vec4 oColor;

#ifdef SHADOW_PASS
#ifdef CUTS
vec4 shade();
void main() { shade(); }
#else
void main() { }
#endif
#else
vec4 shade();

vec3 toCamera() {
    return uCameraPosition.w > 0.5 ? -uCameraForward.xyz : normalize(uCameraPosition.xyz - vPosition);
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

float fogAmount() {
    float d = uCameraPosition.w > 0.5 ? dot(vPosition - uCameraPosition.xyz, uCameraForward.xyz) : distance(vPosition, uCameraPosition.xyz);
    if (uFog.x < 1.5) return clamp((d - uFog.z) / max(uFog.w - uFog.z, 1e-4), 0.0, 1.0);
    float x = max(d, 0.0) * uFog.y;
    return 1.0 - exp(uFog.x < 2.5 ? -x : -x * x);
}

void main() {
    oColor = shade();
#ifdef FOG
    oColor.rgb = mix(oColor.rgb, uFogColor.rgb, fogAmount());
#endif
#ifdef TONE
    oColor.rgb = toneCurve(max(oColor.rgb, 0.0));
#endif
#ifdef OPAQUE
    oColor.a = 1.0;
#endif
}
#endif
