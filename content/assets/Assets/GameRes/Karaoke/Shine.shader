shader Karaoke/Shine
// Particles of light. The vector's first number is how bright they are, its second how much of them shows.
queue 3000
blend add
zwrite off
cull off
fog off
shadow off
tone off
color _Color #FFFFFF
vector _Intensity_Opacity_DistortionIntensity_AlphaChannel 1
vertex particles

fragment:
vec4 shade() {
    vec4 how = _Intensity_Opacity_DistortionIntensity_AlphaChannel;
    return vec4(vColor.rgb * _Color.rgb * how.x, vColor.a * how.y);
}
