shader Boats/Jelly
// Light in something soft: brightest where one looks along its skin.
queue 3005
blend add
zwrite off
fog off
shadow off
color _Color #FF9CCB
color _EmissionColor 0 0 0 1

fragment:
vec4 shade() {
    float facing = abs(dot(normalize(vNormal), normalize(uCameraPosition.xyz - vPosition))), edge = 1.0 - facing;
    float above = smoothstep(-0.1, 0.5, vPosition.y);
    return vec4((_Color.rgb + _EmissionColor.rgb) * ((0.16 + 0.85 * edge * edge) * above), 1);
}
