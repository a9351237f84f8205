shader Avatar/Skin
// The second texture coordinates hold a zone of the body and how deep a place lies in it, for leaving out what clothes cover.
corners lit
float _LODBias 0
texture _BaseMap white
float _AddColorOff 1
color _AddColor #FFFFFF
// Shift: degrees, and per cent of saturation and value.
float _Hue 0
float _Saturation 0
float _Value 0
float _CurveFactor 1.8
// What glows through where the light ends, as a part of the usual skin's.
texture _CurveTex white
float _SkinGlow 1
float _ReceiveShadows 1
keyword _RECEIVE_SHADOWS_OFF
keyword _ADD_COLOR_OFF
float _Skin_Clip 0
float _ClipThreshold01 1
float _ClipThreshold02 1
float _ClipThreshold03 1
float _ClipThreshold04 1
float _ClipThreshold05 1
float _ClipThreshold06 1
float _ClipThreshold07 1
color _EmissionColor 0 0 0 1
float _QueueOffset 0
float _DitherAlpha 1

fragment:
bool isHidden() {
    if (_Skin_Clip < 0.5) return false;
    int zone = int(vUv1Flat.x * 8.0 + 0.5);
    float depth = vUv1.y;
    if (zone == 1) return depth > _ClipThreshold02 || 1.0 - depth > _ClipThreshold01;
    if (zone == 2) return depth > _ClipThreshold03 && 1.0 - depth > _ClipThreshold06;
    if (zone == 3) return depth > _ClipThreshold04;
    if (zone == 4) return depth > _ClipThreshold05;
    return zone == 5 && depth > _ClipThreshold07;
}

vec4 shade() {
    fade(_DitherAlpha);
    vec3 c = _BaseMap_at(vUv.xy).rgb * vColor.rgb;
    if (_AddColorOff < 0.5) c *= _AddColor.rgb;
    if (_Hue != 0.0 || _Saturation != 0.0 || _Value != 0.0) {
        vec3 hsv = toHsv(toSrgb(c));
        c = toLinear(fromHsv(vec3(hsv.x + _Hue / 360.0, clamp(hsv.y * (1.0 + _Saturation / 100.0), 0.0, 1.0), hsv.z * (1.0 + _Value / 100.0))));
    }
    float soft = _CurveFactor / 1.8;
    Surface s = Surface(c, normalize(vNormal), 0.15, 0.05, 0.28 * soft, 0.22, vec3(0.18, 0.05, 0.03) * texture(_CurveTex, vec2(0.5)).rgb * (soft * _SkinGlow), 0.8);
    return vec4(light(s) + _EmissionColor.rgb, 1);
}
