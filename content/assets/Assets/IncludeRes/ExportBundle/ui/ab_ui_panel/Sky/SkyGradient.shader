shader Sky/Gradient
cull off
zwrite off
tone off
fog off
shadow off
color _Top #7DB4EA
color _Horizon #FBE2D4
color _Bottom #F6D3C4
float _Reach 0.6

fragment:
vec4 shade() {
    float up = normalize(vPosition - uCameraPosition.xyz).y;
    vec3 far = up > 0.0 ? _Top.rgb : _Bottom.rgb;
    return vec4(mix(_Horizon.rgb, far, smoothstep(0.0, _Reach, abs(up))), 1);
}
