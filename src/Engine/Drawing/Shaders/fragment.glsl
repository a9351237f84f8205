in vec3 vPosition, vNormal, vLocal;
in vec4 vUv, vUv1, vColor, vTangent;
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

vec3 toneCurve(vec3 x) { return x * (1.0 + x * 0.06) / (1.0 + x * 0.27); }

float fogAmount() {
    float d = uCameraPosition.w > 0.5 ? dot(vPosition - uCameraPosition.xyz, uCameraForward.xyz) : distance(vPosition, uCameraPosition.xyz);
    if (uFog.x < 1.5) return clamp((d - uFog.z) / max(uFog.w - uFog.z, 1e-4), 0.0, 1.0);
    float x = max(d, 0.0) * uFog.y;
    return 1.0 - exp(uFog.x < 2.5 ? -x : -x * x);
}

void main() {
    oColor = shade();
#ifdef FOG
    if (uFog.x > 0.5) oColor.rgb = mix(oColor.rgb, uFogColor.rgb, fogAmount());
#endif
#ifdef TONE
    oColor.rgb = toneCurve(max(oColor.rgb, 0.0));
#endif
#ifdef OPAQUE
    oColor.a = 1.0;
#endif
}
#endif
