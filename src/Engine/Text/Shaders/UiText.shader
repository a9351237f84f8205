shader UI/Text
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
fog off
shadow off
uses text

fragment:
vec4 shade() {
    return drawGlyph(vUv.xy, vColor);
}
