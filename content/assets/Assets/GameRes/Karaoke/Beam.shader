shader Karaoke/Beam
// Light in the air and on the floor; corners say how strong it is.
queue 2990
blend add
zwrite off
cull off
fog off
shadow off
tone off
color _Color #FFFFFF
float _Strength 1

fragment:
vec4 shade() {
    return vec4(_Color.rgb * (vColor.a * _Strength * 0.5), 1);
}
