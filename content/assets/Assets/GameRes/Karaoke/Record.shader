shader Karaoke/Record
texture _MainTex white
float _ReceiveShadows 1
keyword _RECEIVE_SHADOWS_OFF

fragment:
vec4 shade() {
    return vec4(light(_MainTex_at(vUv.xy).rgb, normalize(vNormal), 0.35, 1.0), 1);
}
