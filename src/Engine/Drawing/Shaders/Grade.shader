shader Hidden/Grade
// Colours come with their alpha in them, and glow goes over what is transparent too.
cull off
ztest always
zwrite off
alpha kept
tone off
fog off
texture _MainTex white
texture _Glow black
vector _GlowColor
matrix _Colors
vector _Curve 1
vector _Vignette
color _VignetteColor #000000
variant VIGNETTE

fragment:
vec4 shade() {
    vec4 c = texture(_MainTex, vUv.xy);
    // A processor leaves out the rounds of a loop, but never a side of an if.
    for (int inked = c.a > 0.0 ? 1 : 0; inked > 0; inked--) {
        vec3 rgb = max(mat3(_Colors) * (c.rgb / max(c.a, 0.0001)), 0.0);
        vec3 s = clamp((toSrgb(rgb) - 0.5) * _Curve.x + 0.5, 0.0, 1.0);
        c.rgb = toLinear(mix(s, s * s * (3.0 - 2.0 * s), _Curve.y)) * c.a;
    }
    c.rgb += texture(_Glow, vUv.xy).rgb * _GlowColor.rgb;
    if (VIGNETTE) {
        vec2 d = (vUv.xy - 0.5) * 2.0 * _Vignette.x;
        float corner = 1.0 - pow(clamp(1.0 - dot(d, d) * 0.5, 0.0, 1.0), _Vignette.y * 5.0);
        c = c * (1.0 - corner) + vec4(_VignetteColor.rgb, 1) * corner;
    }
    // Hides the steps of soft gradients.
    float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    c.rgb += (noise - 0.5) * sqrt(max(c.rgb, 0.0)) * 2.0 / 255.0;
    return c;
}
