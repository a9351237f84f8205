shader Boats/Stars
queue 2800
blend add
zwrite off
cull off
fog off
shadow off
float _SeaNight 0

fragment:
vec4 shade() {
    vec2 q = abs(vUv.xy * 2.0 - 1.0);
    float d = length(q), star = max(1.0 - d, 0.0), beam = max(1.0 - (q.x * q.y * 40.0 + d), 0.0);
    float twinkle = 0.65 + 0.35 * sin(uTime.x * (0.7 + vColor.a * 1.6) + vColor.a * 40.0);
    return vec4(vec3(1.0, 0.96, 0.86) * (star * star * 0.9 + beam * 0.6) * twinkle * _SeaNight, 1);
}
