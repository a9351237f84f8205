shader Box/Rays
// What turns behind a prize.
queue 3000
blend alpha
zwrite off
cull off
shadow off
tone off
fog off
color _TintColor #FFFFFF

fragment:
vec4 shade() {
    vec2 p = vUv.xy * 2.0 - 1.0;
    float far = length(p), angle = atan(p.y, p.x) + uTime.x * 0.25;
    float ray = smoothstep(-0.25, 0.25, sin(angle * 9.0)) * smoothstep(1.0, 0.25, far);
    float glow = smoothstep(0.85, 0.0, far);
    return vec4(mix(_TintColor.rgb, vec3(1.0), glow * 0.75), _TintColor.a * max(ray * 0.55, glow * glow));
}
