shader Avatar/Hair
corners lit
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
float _ReceiveShadows 1
keyword _RECEIVE_SHADOWS_OFF
float _QueueOffset 0
float _DitherAlpha 1

fragment:
vec3 dyed() {
    return _HairRampOn > 0.5 ? mix(_BaseColor.rgb, _HairRampColor.rgb, smoothstep(_RampFrom, _RampTo, vLocal.y)) : _BaseColor.rgb;
}

/// The band of light around the crown.
vec3 glint() {
#ifdef SIMPLE
    return vec3(0);
#else
    float band = (dot(normalize(vNormal), normalize(toCamera() + vec3(0, 0.95, 0))) - 0.90) / 0.055;
    return (dyed() * 0.55 + 0.05) * exp(-band * band) * 0.85 * vColor.g;
#endif
}

vec4 shade() {
    fade(_DitherAlpha);
    vec3 dye = dyed();
    vec3 c = _BaseMap_at(vUv.xy).rgb * vColor.rgb * dye;
    // dark hair has no bright outline
    float rim = 0.3 + 0.7 * clamp(max(dye.r, max(dye.g, dye.b)) * 2.0, 0.0, 1.0);
    return vec4(light(Surface(c, normalize(vNormal), 0.32, 0.14, 0.15, 0.14, vec3(0.04), rim)) + _EmissionColor.rgb, 1);
}
