shader Echo/Blur
// What lies behind, out of focus; sharper towards the top.
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
fog off
shadow off
texture _MainTex white
texture _TabScreenBlurTex white

fragment:
vec4 shade() {
    vec3 behind = texel(_TabScreenBlurTex, _TabScreenBlurTex_Size, gl_FragCoord.xy * uTarget.zw).rgb;
    return vec4(mix(behind, vec3(1), 0.25), smoothstep(1.0, 0.6, vUv.y)) * vColor;
}
