shader Square/Rings
// Where drops meet the ground: small rings that open and go, each time somewhere else.
queue 2910
blend alpha
zwrite off
cull off
fog off
shadow off
color _Light #FFFFFF
color _Hour #FFFFFF
float _Amount 0.5
float _Strength 0

vertex:
void displace(inout Corner c) {
    vec2 seen = 2.0 / abs(vec2(uProjection[0][0], uProjection[1][1])), box = vec2(seen.x, seen.y / max(-uCameraForward.y, 0.2)) + 1.0, middle = uObject[3].xz;
    float turn = uTime.x * (1.0 + 0.5 * c.color.r) + c.color.g * 9.0, born = floor(turn), age = turn - born;
    vec2 p = (fract(c.position.xz * 0.05 + 0.5 + born * vec2(0.37, 0.61) - middle / box) - 0.5) * box;
    p += (c.uv.xy * 2.0 - 1.0) * ((0.06 + 0.22 * age) * step(c.color.a, _Amount * seen.x / seen.y));
    c.position = vec3(p.x, 0.03 - uObject[3].y, p.y);
    c.uv.z = age;
}

fragment:
vec4 shade() {
    float from = length(vUv.xy * 2.0 - 1.0), ring = smoothstep(0.5, 0.75, from) * (1.0 - smoothstep(0.8, 1.0, from));
    return vec4(_Light.rgb * _Hour.rgb, ring * (1.0 - vUv.z) * 0.8 * _Strength);
}
