shader VoiceRoom/HeadCircle
queue 2590
blend alpha
zwrite off
cull off
shadow off
tone off
texture _MainTex white

fragment:
vec4 shade() {
    return _MainTex_at(vUv.xy);
}
