shader Lit
// A soft plain surface: colour, texture, baked vertex colours, gloss.
texture _MainTex white
color _BaseColor #FFFFFF
float _Gloss 0.2
float _Shade 1
color _EmissionColor 0 0 0 1
texture _EmissionMap white

fragment:
vec4 shade() {
    vec4 c = texture(_MainTex, vUv.xy * _MainTex_ST.xy + _MainTex_ST.zw) * _BaseColor;
    c.rgb *= vColor.rgb;
    vec3 n = normalize(vNormal) * (gl_FrontFacing ? 1.0 : -1.0);
    vec3 lit = light(c.rgb, n, _Gloss, _Shade);
    if (_EmissionColor.r + _EmissionColor.g + _EmissionColor.b > 0.0) lit += _EmissionColor.rgb * texture(_EmissionMap, vUv.xy).rgb;
    return vec4(lit, c.a);
}
