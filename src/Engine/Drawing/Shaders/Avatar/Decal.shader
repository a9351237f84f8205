shader Avatar/Decal
// Eyes, brows and stickers: pictures on the skin. A tint with alpha dyes what the mask shows.
queue 2450
blend alpha
zwrite off
shadow off
offset -1 -1
float _LODBias 0
texture _BaseMap white
texture _TintMask white
color _AddColor 0 0 0 0
float _Masked 0
// Its queue counted from 2000, for those who move the whole avatar.
float _QueueOffset 450
float _DitherAlpha 1

fragment:
vec4 shade() {
    vec4 c = _BaseMap_at(vUv.xy);
    c.rgb *= vColor.rgb;
    if (_AddColor.a > 0.0) {
        vec3 dyed = _Masked > 0.5 ? mix(c.rgb, _AddColor.rgb * (dot(c.rgb, vec3(0.3, 0.55, 0.15)) * 2.9), texture(_TintMask, vUv.xy).r) : c.rgb * _AddColor.rgb;
        c.rgb = mix(c.rgb, dyed, _AddColor.a);
    }
    Surface s = Surface(c.rgb, normalize(vNormal), 0.0, 0.0, 0.4, 0.45, vec3(0), 0.0);
    return vec4(light(s), c.a * _DitherAlpha);
}
