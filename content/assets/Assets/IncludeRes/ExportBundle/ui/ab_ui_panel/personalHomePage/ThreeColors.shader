shader HomePage/ThreeColors
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
fog off
shadow off
texture _MainTex white
color _BeginColor #FBE2D4
color _MiddleColor #FFF7F1
color _EndColor #FFFFFF

fragment:
vec4 shade() {
    float down = 1.0 - gl_FragCoord.y * uTarget.w;
    vec3 c = down < 0.5 ? mix(_BeginColor.rgb, _MiddleColor.rgb, down * 2.0) : mix(_MiddleColor.rgb, _EndColor.rgb, down * 2.0 - 1.0);
    return texel(_MainTex, _MainTex_Size, vUv.xy) * vColor * vec4(c, 1);
}
