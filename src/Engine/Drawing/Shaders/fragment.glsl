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
#ifdef CORNERS
in vec3 vLit;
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

float fogAmount() {
    float d = uCameraPosition.w > 0.5 ? dot(vPosition - uCameraPosition.xyz, uCameraForward.xyz) : distance(vPosition, uCameraPosition.xyz);
    if (uFog.x < 1.5) return clamp((d - uFog.z) / max(uFog.w - uFog.z, 1e-4), 0.0, 1.0);
    float x = max(d, 0.0) * uFog.y;
    return 1.0 - exp(uFog.x < 2.5 ? -x : -x * x);
}

#ifdef HIDES
bool isHidden();
#endif
#ifdef GLINTS
vec3 glint();
#endif

void main() {
#ifdef HIDES
    if (isHidden()) discard;
#endif
#ifdef CORNERS
    oColor = vec4(vLit, 1);
#else
    oColor = shade();
#endif
#ifdef GLINTS
    oColor.rgb += glint();
#endif
#ifdef FOG
    oColor.rgb = mix(oColor.rgb, uFogColor.rgb, fogAmount());
#endif
#if defined(TONE) && (defined(GLINTS) || !defined(CORNERS))
    oColor.rgb = toneCurve(max(oColor.rgb, 0.0));
#endif
#ifdef OPAQUE
    oColor.a = 1.0;
#endif
}
#endif
