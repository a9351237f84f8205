shader Avatar/Hair
texture _BaseMap white
color _BaseColor #FFFFFF
float _HairRampOn 0
color _HairRampColor #FFFFFF
float _HairNormalOn 0
float _HairKivoroStyleOn 0
// Where the second colour begins and ends, from the crown down.
float _RampFrom 1.95
float _RampTo 1.45
color _EmissionColor 0 0 0 1
float _DitherAlpha 1

fragment:
vec4 shade() {
    fade(_DitherAlpha);
    vec3 dye = _BaseColor.rgb;
    if (_HairRampOn > 0.5) dye = mix(dye, _HairRampColor.rgb, smoothstep(_RampFrom, _RampTo, vLocal.y));
    vec3 c = _BaseMap_at(vUv.xy).rgb * vColor.rgb * dye;
    Surface s = Surface(c, normalize(vNormal), 0.32, 0.14, 0.15, 0.14, vec3(0.04), 1.0);
    return vec4(light(s) + _EmissionColor.rgb, 1);
}
