shader Hidden/GradeFilled
// As Hidden/Grade, for a picture without transparent pixels or vignette: half the work, as its colours are stored the way they come out.
cull off
ztest always
zwrite off
alpha kept
tone off
fog off
light encoded
texture _MainTex white
texture _Glow black
vector _GlowColor
matrix _Colors
vector _Curve 1

fragment:
vec4 shade() {
    vec4 c = stored(texture(_MainTex, vUv.xy));
    vec3 rgb = max(mat3(_Colors) * toLinear(c.rgb), 0.0) + toLinear(stored(texture(_Glow, vUv.xy)).rgb) * _GlowColor.rgb;
    vec3 s = clamp((toSrgb(rgb) - 0.5) * _Curve.x + 0.5, 0.0, 1.0);
    s = mix(s, s * s * (3.0 - 2.0 * s), _Curve.y);
    // Hides the steps of soft gradients.
    return vec4(s + (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0, c.a);
}
