shader Karaoke/Shade
// The hall grows dark behind whoever stands in the light.
queue 2950
blend alpha
zwrite off
cull off
fog off
shadow off
tone off
color _Color #4E1230
float _Strength 1

fragment:
vec4 shade() {
    return vec4(_Color.rgb, vColor.a * _Strength * 0.52);
}
