shader Shop/Backdrop
queue 1000
cull off
ztest disabled
zwrite off
tone off
fog off
shadow off
color _Top #F9E2D6
color _Bottom #F3C9B8
color _Glow #FCEFE8

vertex:
void displace(inout Corner c) {
    vec3 right = vec3(uView[0][0], uView[1][0], uView[2][0]), up = vec3(uView[0][1], uView[1][1], uView[2][1]);
    vec2 at = (c.uv.xy * 2.0 - 1.0) * 60.0;
    c.position = uCameraPosition.xyz + uCameraForward.xyz * 20.0 + right * at.x + up * at.y;
}

fragment:
vec4 shade() {
    vec2 at = gl_FragCoord.xy * uTarget.zw;
    vec2 away = (at - vec2(0.5, 0.69)) * vec2(uTarget.x / uTarget.y, 1.0);
    return vec4(mix(mix(_Bottom.rgb, _Top.rgb, at.y), _Glow.rgb, 0.8 * smoothstep(0.4, 0.0, length(away))), 1);
}
