shader Hidden/ComposeFilled
// As Hidden/Compose, where nothing under the 3D picture shows through.
cull off
ztest always
zwrite off
tone off
fog off
light encoded
texture _MainTex clear
texture _Over clear

fragment:
vec4 shade() {
    vec4 over = texture(_Over, vec2(vUv.x, 1.0 - vUv.y));
    return vec4(over.rgb + stored(texture(_MainTex, vUv.xy)).rgb * (1.0 - over.a), 1);
}
