shader QuickPostPlay
// Says that this ready-made post is being acted out.
queue 3011
blend alpha
zwrite off
cull off
shadow off
fog off
tone off
color _PatternTintColor #FFFFFF
texture _PatternTex clear

fragment:
vec4 shade() {
    vec2 p = vUv.xy * 2.0 - 1.0;
    float away = length(p), soft = fwidth(away) + 0.001;
    float sign = max(abs(p.y) * 0.87 + p.x * 0.5, -p.x) - 0.3;
    return vec4(mix(vec3(1.0), _PatternTintColor.rgb, smoothstep(-soft, soft, sign)), 1.0 - smoothstep(1.0 - soft, 1.0, away));
}
