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
float _ReceiveShadows 1
keyword _RECEIVE_SHADOWS_OFF
float _QueueOffset 0
float _DitherAlpha 1

fragment:
vec4 shade() {
    fade(_DitherAlpha);
    vec3 dye = _BaseColor.rgb;
    if (_HairRampOn > 0.5) dye = mix(dye, _HairRampColor.rgb, smoothstep(_RampFrom, _RampTo, vLocal.y));
    vec3 c = _BaseMap_at(vUv.xy).rgb * vColor.rgb * dye;
    // dark hair has no bright outline
    float rim = 0.3 + 0.7 * clamp(max(dye.r, max(dye.g, dye.b)) * 2.0, 0.0, 1.0);
    vec3 n = normalize(vNormal);
    vec3 lit = light(Surface(c, n, 0.32, 0.14, 0.15, 0.14, vec3(0.04), rim));
#ifndef SIMPLE
    // the band of light around the crown
    float band = (dot(n, normalize(toCamera() + vec3(0, 0.95, 0))) - 0.90) / 0.055;
    lit += (dye * 0.55 + 0.05) * exp(-band * band) * 0.85 * vColor.g;
#endif
    return vec4(lit + _EmissionColor.rgb, 1);
}
