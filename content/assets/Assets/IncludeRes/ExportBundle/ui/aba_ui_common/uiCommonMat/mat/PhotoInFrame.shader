shader UI/PhotoCut
// A photo, cut around its middle to the shape of its place and by a mask.
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
fog off
shadow off
texture _PhotoTex white
texture _MaskTex white
vector _Part 1 1 0 0

fragment:
vec4 shade() {
    vec4 photo = texel(_PhotoTex, _PhotoTex_Size, (vUv.xy - 0.5) * _Part.xy + 0.5);
    return vec4(photo.rgb, photo.a * texel(_MaskTex, _MaskTex_Size, vUv.xy).a * vColor.a);
}
