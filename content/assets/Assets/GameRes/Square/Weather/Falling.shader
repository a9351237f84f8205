shader Square/Falling
// Rain and snow all over the picture, however near one looks. What is nearer is larger, and quicker.
queue 2950
blend alpha
zwrite off
cull off
fog off
shadow off
color _Light #FFFFFF
color _Deep #9CC4EA
color _Hour #FFFFFF
vector _Way -0.1 1.05 0 0
vector _Size 0.0036 0.027 0 0
float _Sway 0
float _Alpha 0.95
float _Amount 0.5
float _Strength 0

vertex:
void displace(inout Corner c) {
    vec3 right = vec3(uView[0][0], uView[1][0], uView[2][0]), up = vec3(uView[0][1], uView[1][1], uView[2][1]);
    vec2 seen = 2.0 / abs(vec2(uProjection[0][0], uProjection[1][1])), box = seen + 0.1 * seen.y;
    float own = c.color.r, near = 0.75 + 0.5 * own, t = uTime.x * near;
    vec2 way = vec2(_Way.x, -_Way.y), eye = vec2(dot(uCameraPosition.xyz, right), dot(uCameraPosition.xyz, up));
    vec2 p = (fract(c.position.xy * 0.05 + 0.5 + (way * t * seen.y - eye) / box) - 0.5) * box;
    p.x += sin(t * 1.3 + own * 40.0) * _Sway * seen.y;
    vec2 down = normalize(way), at = (c.uv.xy * 2.0 - 1.0) * _Size.xy * seen.y * near * step(c.color.a, _Amount * seen.x / seen.y);
    p += vec2(-down.y, down.x) * at.x - down * at.y;
    // Most of it falls behind whoever stands there: faces stay clear.
    vec3 place = uCameraPosition.xyz + right * p.x + up * p.y;
    c.uv.z = step(c.color.b, 0.3);
    c.position = place + uCameraForward.xyz * mix((0.9 - place.y) / uCameraForward.y, 5.0, c.uv.z) - uObject[3].xyz;
}

fragment:
vec4 shade() {
    // Round below; rain ends in a point above.
    float thin = _Size.y > _Size.x ? vUv.y : 0.0, across = abs(vUv.x * 2.0 - 1.0) / (1.0 - 0.75 * thin);
    float end = _Size.y > _Size.x ? smoothstep(0.0, 0.12, vUv.y) * (1.0 - vUv.y * vUv.y) : 1.0;
    float whole = _Size.y > _Size.x ? 1.0 - across * across : (1.0 - dot(vUv.xy * 2.0 - 1.0, vUv.xy * 2.0 - 1.0)) * 1.8;
    return vec4(mix(_Light.rgb, _Deep.rgb, 0.8 * vColor.g) * _Hour.rgb, clamp(whole, 0.0, 1.0) * end * _Alpha * _Strength * (1.0 - 0.4 * vUv.z));
}
