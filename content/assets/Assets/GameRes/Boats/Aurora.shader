shader Boats/Aurora
// Curtains of light in clear nights.
queue 2790
blend add
zwrite off
cull off
fog off
shadow off
float _Strength 0

fragment:
vec4 shade() {
    float t = uTime.x, along = vUv.x * 22.0, up = vUv.y;
    float folds = 0.55 + 0.3 * sin(along + t * 0.35 + 1.6 * sin(along * 0.37 - t * 0.21)) + 0.15 * sin(along * 3.3 - t * 0.6);
    float fall = smoothstep(0.0, 0.16, up) * (1.0 - up) * (1.0 - up), ends = smoothstep(0.0, 0.2, vUv.x) * (1.0 - smoothstep(0.8, 1.0, vUv.x));
    return vec4(mix(vec3(0.16, 0.85, 0.55), vec3(0.55, 0.3, 0.95), smoothstep(0.1, 0.75, up)) * (folds * fall * ends * _Strength * 0.62), 1);
}
