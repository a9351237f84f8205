shader Silhouette
// Fills from below, with two waves on top, and gets a pattern of dots when it is full.
shadow off
tone off
color _TintColor1 #F59DAE
color _TintColor2 #FFD98A
color _PatternTintColor 0 0 0 1
// How many waves, how far on, how high, and the level: 0 is empty, -0.6 full.
vector _SinParams1 4 0 0.02 0
vector _SinParams2 3 0 0.02 0
// The lower and the upper end.
vector _Corner1Pos 0 0 0 0
vector _Corner2Pos 0 2.2 0 0

fragment:
float surface(vec4 wave) { return -wave.w / 0.6 * 1.06 + sin(vPosition.x * wave.x + wave.y) * wave.z; }

vec4 shade() {
    float height = (vPosition.y - _Corner1Pos.y) / (_Corner2Pos.y - _Corner1Pos.y);
    vec3 c = vec3(1.0, 0.97, 0.95);
    if (height < surface(_SinParams2)) c = _TintColor2.rgb;
    if (height < surface(_SinParams1)) c = _TintColor1.rgb;
    vec2 dots = fract(vPosition.xy * 5.0) - 0.5;
    c = mix(c, vec3(1.0), _PatternTintColor.rgb * step(length(dots), 0.16));
    c *= vColor.rgb;
    return vec4(c * (0.78 + 0.22 * abs(normalize(vNormal).z)), 1.0);
}
