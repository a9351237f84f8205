shader Hidden/Compose
// The phone app's layers are blended as it painted them, the 3D picture in linear light.
cull off
ztest always
zwrite off
tone off
fog off
texture _MainTex clear
texture _Under clear
texture _Over clear
vector _Seen 0 0 1 1

fragment:
vec4 shade() {
    vec2 turned = vec2(vUv.x, 1.0 - vUv.y), at = (vUv.xy - _Seen.xy) * _Seen.zw;
    vec4 under = texture(_Under, turned), over = texture(_Over, turned);
    vec3 c = under.rgb;
    // A processor leaves out the rounds of a loop, but never a side of an if. The 3D picture is empty in many places.
    for (int inside = at == clamp(at, 0.0, 1.0) ? 1 : 0; inside > 0; inside--) {
        vec4 scene = textureLod(_MainTex, at, 0.0);
        for (int seen = scene == vec4(0) ? 0 : 1; seen > 0; seen--)
            c = toSrgb(scene.rgb + toLinear(under.rgb) * (1.0 - scene.a));
    }
    return vec4(over.rgb + c * (1.0 - over.a), 1);
}
