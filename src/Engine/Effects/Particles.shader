shader Effects/Particles
queue 3000
blend alpha
zwrite off
cull off
shadow off
tone off
float _At 0
vector _Timing 2 2 1 0
vector _Life 1 1.6 0.6 0.1
vector _Area 0.5 0.1 0.5 16
vector _Velocity 0 0.5 0 0.15
vector _Gravity 0 0 0 0.04
vector _Size 0.05 0.09 0 0
color _Color0 #FFFFFF
color _Color1 #FFFFFF
color _Color2 #FFFFFF
color _Color3 #FFFFFF
float _DitherAlpha 1

vertex:
vec4 chance(float seed) {
    vec4 p = fract(vec4(seed) * vec4(0.1031, 0.1030, 0.0973, 0.1099) + vec4(0.37, 0.11, 0.71, 0.53));
    p += dot(p, p.wzxy + 33.33);
    return fract((p.xxyz + p.yzzw) * p.zywx);
}

void displace(inout Corner c) {
    float slot = c.uv1.x, count = _Area.w;
    float birth = (_Timing.w > 0.5 ? 0.0 : mod(slot, count) / count * _Timing.x) + floor(slot / count) * _Timing.x;
    float turn = floor((_At - birth) / _Timing.y);
    // a loop repeats itself exactly, and has always been running
    float seed = mod(slot, count) + 1.0;
    vec4 a = chance(seed), b = chance(seed + 17.3);
    float t = _At - birth - turn * _Timing.y, life = mix(_Life.x, _Life.y, a.w), part = t / life;
    bool lives = (turn == 0.0 || _Timing.z > 0.5) && part < 1.0;
    vec3 p = (a.xyz - 0.5) * _Area.xyz + (_Velocity.xyz + (b.xyz - 0.5) * 2.0 * _Velocity.w) * t + _Gravity.xyz * (t * t * 0.5);
    p.x += sin(t * 4.0 + b.w * 6.28) * _Gravity.w;
    float size = lives ? mix(_Size.x, _Size.y, b.w) * smoothstep(0.0, 0.15, part) * mix(1.0, _Life.z, part) : 0.0;
    float angle = (b.x - 0.5) * 0.9 + t * _Life.w * 6.28 * (b.y > 0.5 ? 1.0 : -1.0);
    vec2 q = mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * c.uv.xy * size;
    // towards the camera, in the object's own measure
    mat3 m = mat3(uObject);
    vec3 right = vec3(uView[0][0], uView[1][0], uView[2][0]), up = vec3(uView[0][1], uView[1][1], uView[2][1]);
    c.position = p + (transpose(m) * (right * q.x + up * q.y)) / max(dot(m[0], m[0]), 1e-6);
    int i = int(a.y * 3.99);
    c.color = i == 0 ? _Color0 : i == 1 ? _Color1 : i == 2 ? _Color2 : _Color3;
    c.color.a *= smoothstep(1.0, 0.7, part);
}

fragment:
float inside(vec2 p, int shape) {
    float r = length(p);
    if (shape == 1) {
        vec2 h = vec2(abs(p.x) * 1.15, p.y * 1.1 + 0.12 - sqrt(abs(p.x)) * 0.55);
        return 0.72 - length(h);
    }
    if (shape == 2) return 0.16 - abs(p.x * p.y) * 1.6 - r * 0.16;
    if (shape == 3) return 0.09 - abs(r - 0.85);
    if (shape == 4) return 0.8 - length(p * vec2(1.0, 1.9 + p.x * 0.6));
    if (shape == 5) return max(0.30 - length((p - vec2(-0.25, -0.55)) * vec2(0.85, 1.0)), min(min(0.06 - abs(p.x - 0.02), p.y + 0.55), 0.75 - p.y));
    return (0.9 - r) * 0.6;
}

vec4 shade() {
    int shape = int(_Size.z + 0.5);
    float d = inside(vUv.xy, shape), soft = shape == 0 ? 0.4 : max(fwidth(d), 0.02);
    float a = clamp(d / soft + (shape == 0 ? 0.0 : 0.5), 0.0, 1.0);
    vec3 c = vColor.rgb;
    if (shape == 1 || shape == 4) c = mix(c, vec3(1), 0.35 * smoothstep(0.45, 0.0, length(vUv.xy - vec2(-0.3, 0.35))));
    return vec4(c, vColor.a * a * _DitherAlpha);
}
