shader KeywordSign
// A picture or sign on a round card, whose rim has the colour of a mood or the pattern of an activity.
queue 3010
blend alpha
zwrite off
cull off
shadow off
fog off
tone off
texture _MainTex clear
texture _PatternTex white
color _PatternTintColor #FFFFFF
// 0: the picture fills the card inside the rim; 1: it lies on the rim's colour.
float _Plain 0

fragment:
vec4 shade() {
    vec2 p = abs(vUv.xy * 2.0 - 1.0);
    float corner = 0.55, edge = length(max(p - (1.0 - corner), 0.0)) - corner, soft = fwidth(edge) + 0.001;
    vec3 frame = _PatternTintColor.rgb * texture(_PatternTex, vUv.xy).rgb;
    vec4 picture = _MainTex_at((vUv.xy - 0.5) * 1.16 + 0.5);
    float inside = _Plain > 0.5 ? 1.0 : 1.0 - smoothstep(-soft, soft, edge + 0.14);
    vec3 c = mix(frame, picture.rgb, inside * picture.a);
    return vec4(c, 1.0 - smoothstep(-soft, soft, edge));
}
