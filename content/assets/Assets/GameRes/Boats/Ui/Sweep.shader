shader Boats/Sweep
// A band of light that goes up over the picture as "_Progress" goes from 0 to 1.
queue 3000
cull off
zwrite off
blend alpha
tone off
fog off
shadow off
float _Progress -5

fragment:
vec4 shade() {
    float beyond = vUv.y + vUv.x * 0.35 - (_Progress * 1.9 - 0.3);
    float band = smoothstep(0.34, 0.0, abs(beyond)), rim = smoothstep(0.03, 0.0, abs(beyond - 0.05));
    return vec4(1.0, 0.93, 0.74, band * 0.34 + rim * 0.4) * vColor;
}
