shader Boats/Rings
// Where drops meet the water: small rings that open and go, each time somewhere else.
queue 2960
blend alpha
zwrite off
cull off
fog off
shadow off
color _SeaHorizon #FFCB9E
float _Amount 1
float _Strength 0

vertex:
void displace(inout Corner c) {
    const float wide = 13.0;
    float t = uTime.x, turn = t * (1.1 + 0.5 * c.color.r) + c.color.g * 9.0, born = floor(turn), age = turn - born;
    vec2 middle = uObject[3].xz, p = c.position.xz + born * vec2(4.7, 7.9);
    p = mod(p - middle, wide) - wide * 0.5 + middle;
    p += (c.uv.xy * 2.0 - 1.0) * ((0.05 + 0.2 * age) * step(c.color.a, _Amount));
    float a = dot(p, vec2(0.496, 0.372)) + t * 0.85, b = dot(p, vec2(-0.52, 1.02)) + t * 1.25, d = dot(p, vec2(1.94, -0.48)) + t * 1.7;
    c.position = vec3(p.x, 0.06 * sin(a) + 0.034 * sin(b) + 0.014 * sin(d) + 0.015, p.y) - uObject[3].xyz;
    c.uv.z = age;
}

fragment:
vec4 shade() {
    float from = length(vUv.xy * 2.0 - 1.0), ring = smoothstep(0.5, 0.75, from) * (1.0 - smoothstep(0.8, 1.0, from));
    return vec4(mix(vec3(1), _SeaHorizon.rgb, 0.4), ring * (1.0 - vUv.z) * 0.6 * _Strength);
}
