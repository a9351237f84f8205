shader FloorShade
// What stands in some weather shades the ground before it. The strips hang below the ground: each corner comes up towards whoever looks.
queue 2600
blend alpha
zwrite off
cull off
shadow off
fog off
float _Height 4
vector _MaskDistortionIntensity 0.6 0 0 0
color _Color #7C93BE

vertex:
void displace(inout Corner c) {
    vec3 near = vec3(uView[0][2], uView[1][2], uView[2][2]);
    float below = (1.0 - c.uv.y) * _Height + 0.02;
    c.position += inverse(mat3(uObject)) * near * (below / near.y);
}

fragment:
vec4 shade() {
    float side = min(vUv.x, 1.0 - vUv.x), ends = smoothstep(0.0, _MaskDistortionIntensity.x, side * 2.0);
    return vec4(_Color.rgb, ends * pow(vUv.y, 5.0) * 0.4);
}
