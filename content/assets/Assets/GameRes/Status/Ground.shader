shader Status/Ground
// Three colours from the top of the picture to its bottom, wherever the camera is.
queue 1000
cull off
ztest disabled
zwrite off
tone off
fog off
shadow off
color _BeginColor #ECECEC
color _MiddleColor #ECECEC
color _EndColor #ECECEC

vertex:
void displace(inout Corner c) {
    vec3 right = vec3(uView[0][0], uView[1][0], uView[2][0]), up = vec3(uView[0][1], uView[1][1], uView[2][1]);
    vec2 at = (c.uv.xy * 2.0 - 1.0) * 60.0;
    c.position = uCameraPosition.xyz + uCameraForward.xyz * 20.0 + right * at.x + up * at.y;
}

fragment:
vec4 shade() {
    float up = gl_FragCoord.y * uTarget.w;
    vec3 c = up > 0.5 ? mix(_MiddleColor.rgb, _BeginColor.rgb, up * 2.0 - 1.0) : mix(_EndColor.rgb, _MiddleColor.rgb, up * 2.0);
    return vec4(c, 1);
}
