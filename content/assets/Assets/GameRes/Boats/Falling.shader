shader Boats/Falling
// Rain and snow. What falls has its place in the world and comes back in at the other side of the picture.
queue 3010
blend alpha
zwrite off
cull off
fog off
shadow off
color _SeaHorizon #FFCB9E
vector _Fall 0.5 -8.5 0.2 0
vector _Size 0.0075 0.2 0 0
float _Round 0
float _Sway 0
float _Alpha 0.4
float _Amount 1
float _Strength 0

vertex:
void displace(inout Corner c) {
    const vec3 box = vec3(10.0, 8.0, 10.0);
    float t = uTime.x, own = c.color.r;
    vec3 eye = uCameraPosition.xyz, middle = eye + uCameraForward.xyz * 4.6;
    vec3 p = c.position + _Fall.xyz * (t * (0.8 + 0.4 * own)) + vec3(sin(t * (0.7 + own) + own * 40.0), 0.0, cos(t * (0.5 + own) + own * 70.0)) * _Sway;
    p = mod(p - middle, box) - box * 0.5 + middle;
    vec3 way = normalize(p - eye), along = normalize(_Fall.xyz), side = normalize(cross(along, way));
    vec3 tall = mix(along, cross(way, side), _Round);
    // What comes close stays as fine as what is farther off.
    float near = clamp(length(p - eye) * 0.28, 0.12, 1.0);
    vec2 at = (c.uv.xy * 2.0 - 1.0) * _Size.xy * ((0.7 + 0.6 * own) * near * step(c.color.a, _Amount));
    c.position = p + side * at.x + tall * at.y - uObject[3].xyz;
}

fragment:
vec4 shade() {
    vec2 q = vUv.xy * 2.0 - 1.0;
    float whole = clamp((1.0 - dot(q, q)) * 1.6, 0.0, 1.0);
    return vec4(mix(vec3(1.1), _SeaHorizon.rgb, 0.2), whole * _Alpha * _Strength);
}
