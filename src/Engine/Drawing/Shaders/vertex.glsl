layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec4 aUv;
layout(location = 3) in vec4 aColor;
layout(location = 4) in vec4 aUv1;
layout(location = 5) in vec4 aTangent;
#ifdef SKINNED
layout(location = 6) in uvec4 aBones;
layout(location = 7) in vec4 aWeights;
uniform samplerBuffer uBones;
#endif

out vec3 vPosition, vNormal, vLocal;
out vec4 vUv, vUv1, vColor, vTangent;
flat out vec4 vUv1Flat;
#ifdef SIMPLE
out vec3 vAmbient;
out vec2 vSheen;
#endif
#ifdef SHADED
out vec3 vShaded;
#endif

#ifdef CORNERS
out vec3 vLit;
vec4 shade();
#endif

struct Corner { vec3 position, normal; vec4 uv, uv1, color, tangent; };

#ifdef DISPLACE
void displace(inout Corner c);
#endif

void main() {
    Corner c = Corner(aPosition, aNormal, aUv, aUv1, aColor, aTangent);
#ifdef DISPLACE
    displace(c);
#endif
#ifdef SKINNED
    vec4 x = vec4(0), y = vec4(0), z = vec4(0);
    for (int i = 0; i < 4; i++) {
        int at = (uObjectInfo.x + int(aBones[i])) * 3;
        x += texelFetch(uBones, at) * aWeights[i];
        y += texelFetch(uBones, at + 1) * aWeights[i];
        z += texelFetch(uBones, at + 2) * aWeights[i];
    }
    vec4 p = vec4(c.position, 1);
    vPosition = vec3(dot(x, p), dot(y, p), dot(z, p));
    vNormal = vec3(dot(x.xyz, c.normal), dot(y.xyz, c.normal), dot(z.xyz, c.normal));
#else
    vPosition = (uObject * vec4(c.position, 1)).xyz;
    mat3 m = mat3(uObject);
    mat3 cofactors = mat3(cross(m[1], m[2]), cross(m[2], m[0]), cross(m[0], m[1]));
    vNormal = cofactors * c.normal * sign(dot(m[0], cofactors[0]));
#endif
    vLocal = c.position;
    vUv = c.uv;
    vUv1 = vUv1Flat = c.uv1;
    vTangent = c.tangent;
    vColor = uObjectInfo.y != 0 ? vec4(toLinear(c.color.rgb), c.color.a) : c.color;
#ifdef SIMPLE
    vec3 n = normalize(vNormal), v = uCameraPosition.w > 0.5 ? -uCameraForward.xyz : normalize(uCameraPosition.xyz - vPosition);
    float away = 1.0 - clamp(dot(n, v), 0.0, 1.0);
    vAmbient = ambient(n) + lamps(vPosition, n);
    float glint = max(dot(n, normalize(uSunDirection.xyz + v)), 0.0);
    glint *= glint;
    glint *= glint;
    glint *= glint;
    vSheen = vec2(away * away * away * (0.625 + 0.375 * n.y), glint * glint);
#endif
#ifdef SHADED
    vShaded = (uShadowMatrix * vec4(vPosition + n * uShadow.z, 1)).xyz;
#endif
#ifdef CORNERS
    vLit = shade().rgb;
#if defined(TONE) && !defined(GLINTS)
    vLit = toneCurve(max(vLit, 0.0));
#endif
#endif
    gl_Position = uViewProjection * vec4(vPosition, 1);
}
