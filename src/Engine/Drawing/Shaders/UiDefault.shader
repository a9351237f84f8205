shader UI/Default
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
fog off
shadow off
texture _MainTex white
color _Color #FFFFFF
keyword ALPHA_CLIP

fragment:
vec4 shade() {
    vec4 c = texel(_MainTex, _MainTex_Size, vUv.xy) * vColor * _Color;
    if (ALPHA_CLIP && c.a < 0.001) discard;
    return c;
}
