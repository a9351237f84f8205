shader Hidden/Compose
// The phone app's layers are blended as it painted them, the 3D picture in linear light.
cull off
ztest always
zwrite off
tone off
fog off
light encoded
texture _MainTex clear
texture _Under clear
texture _Over clear
vector _Seen 0 0 1 1

fragment:
// A processor leaves out the rounds of a loop, but never a side of an if. The 3D picture is empty or opaque in most places.
vec4 shade() {
    vec2 turned = vec2(vUv.x, 1.0 - vUv.y), at = (vUv.xy - _Seen.xy) * _Seen.zw;
    vec4 scene = vec4(0);
    for (int inside = at == clamp(at, 0.0, 1.0) ? 1 : 0; inside > 0; inside--) scene = stored(textureLod(_MainTex, at, 0.0));
    vec3 c = scene.rgb;
    for (int open = scene.a < 1.0 ? 1 : 0; open > 0; open--) {
        c = textureLod(_Under, turned, 0.0).rgb;
        for (int mixed = scene == vec4(0) ? 0 : 1; mixed > 0; mixed--) c = toSrgb(toLinear(scene.rgb) + toLinear(c) * (1.0 - scene.a));
    }
    vec4 over = textureLod(_Over, turned, 0.0);
    return vec4(over.rgb + c * (1.0 - over.a), 1);
}
