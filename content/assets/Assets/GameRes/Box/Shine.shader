shader Box/Shine
// A light that runs along the strip: here it begins.
queue 3005
blend add
zwrite off
shadow off
tone off
fog off
color _BaseColor #FFFFFF

fragment:
vec4 shade() {
    float at = fract(uTime.x * 0.7) * 0.36 - 0.18;
    float near = smoothstep(0.035, 0.0, abs(-vLocal.x - at));
    return vec4(_BaseColor.rgb, near * 0.75);
}
