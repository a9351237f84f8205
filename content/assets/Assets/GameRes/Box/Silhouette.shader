shader UI/Silhouette
// Nothing but an outline, in one colour.
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
fog off
shadow off
texture _MainTex white
color _OverlayColor #8D7A86
keyword ALPHA_CLIP

fragment:
vec4 shade() {
    vec4 c = texel(_MainTex, _MainTex_Size, vUv.xy) * vColor;
    c.rgb = _OverlayColor.rgb;
    if (ALPHA_CLIP && c.a < 0.001) discard;
    return c;
}
