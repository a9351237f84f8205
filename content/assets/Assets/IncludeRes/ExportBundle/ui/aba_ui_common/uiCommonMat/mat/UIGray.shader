shader UI/Gray
queue 3000
cull off
zwrite off
blend alpha
tone off
fog off
shadow off
texture _MainTex white
float _Luminance 1

fragment:
vec4 shade() {
    vec4 c = texel(_MainTex, _MainTex_Size, vUv.xy) * vColor;
    return vec4(mix(c.rgb, vec3(dot(c.rgb, vec3(0.2126, 0.7152, 0.0722))), _Luminance), c.a);
}
