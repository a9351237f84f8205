texture _MainTex clear
color _FaceColor #FFFFFF
float _FaceDilate 0
color _OutlineColor #000000
float _OutlineWidth 0
keyword UNDERLAY_ON
color _UnderlayColor #00000080
float _UnderlayDilate 0
float _UnderlayOffsetX 0
float _UnderlayOffsetY 0
float _UnderlaySoftness 0
keyword ALPHA_CLIP
fragment:
// Distances in the atlas reach 8 texels to both sides of an edge; 1 stands for that many.
const float glyphReach = 8.0;

float glyphDistance(vec2 at) {
    at = clamp(at, vUv1.xy + 0.5, vUv1.zw - 0.5) / vec2(textureSize(_MainTex, 0));
    return texture(_MainTex, at)[int(vUv.z + 0.5)] * 2.0 - 1.0;
}

// Light adds up linearly, which would make dark letters thin.
float inkCover(float distance, float pixel, vec3 color) {
    float cover = clamp(distance / pixel + 0.5, 0.0, 1.0);
    float lightness = sqrt(clamp(dot(color, vec3(0.3, 0.6, 0.1)), 0.0, 1.0));
    return mix(cover * (2.0 - cover), cover, lightness);
}

vec4 over(vec4 front, vec4 color, float cover) {
    color.a *= cover;
    return front + vec4(color.rgb, 1.0) * color.a * (1.0 - front.a);
}

// The face, the outline around it and the underlay behind both. The quad may ask for what lies behind the face (1) or the face alone (2).
vec4 drawGlyph(vec2 at, vec4 color) {
    vec2 dx = dFdx(at), dy = dFdy(at);
    float pixel = max(sqrt((dot(dx, dx) + dot(dy, dy)) * 0.5) / glyphReach, 1e-4);
    float distance = glyphDistance(at) + _FaceDilate;
    vec4 face = color * _FaceColor;
    float cover = inkCover(distance, pixel, face.rgb);
    int part = int(vUv.w + 0.5);
    if (part == 2) return vec4(face.rgb, face.a * cover);
    vec4 sum = part == 1 ? vec4(0.0) : over(vec4(0.0), face, cover);
    if (_OutlineWidth > 0.0)
        sum = over(sum, vec4(_OutlineColor.rgb, _OutlineColor.a * color.a), inkCover(distance + 2.0 * _OutlineWidth, pixel, _OutlineColor.rgb));
    if (UNDERLAY_ON) {
        float under = glyphDistance(at - vec2(_UnderlayOffsetX, _UnderlayOffsetY) * glyphReach) + _FaceDilate + _UnderlayDilate;
        float soft = pixel + _UnderlaySoftness;
        sum = over(sum, vec4(_UnderlayColor.rgb, _UnderlayColor.a * color.a), clamp(under / soft + 0.5, 0.0, 1.0));
    }
    if (ALPHA_CLIP && sum.a < 0.001) discard;
    return vec4(sum.rgb / max(sum.a, 1e-4), sum.a);
}
