shader Room/Hands
// The hands of a clock that is right, on a square around their middle.
shadow off
cull off
vector _ClockTime 10 9 30 0
color _HandColor #5B3A4A
color _SecondColor #F2776B

fragment:
float hand(vec2 at, float turn, float back, float ahead, float thick) {
    vec2 way = vec2(sin(turn), cos(turn));
    float along = dot(at, way), side = abs(dot(at, vec2(way.y, -way.x)));
    float over = max(max(-back - along, along - ahead), 0.0);
    return length(vec2(side, over)) - thick;
}

vec4 shade() {
    vec2 at = vUv.xy * 2.0 - 1.0;
    float minutes = _ClockTime.y + floor(_ClockTime.z / 15.0) * 0.25;
    float large = hand(at, minutes * 0.10472, 0.05, 0.76, 0.07), small = hand(at, (_ClockTime.x + minutes / 60.0) * 0.5236, 0.05, 0.46, 0.09);
    float quick = min(hand(at, _ClockTime.z * 0.10472, 0.18, 0.84, 0.04), length(at) - 0.11);
    float near = min(min(large, small), quick);
    if (near > 0.0) discard;
    vec3 c = quick < 0.0 ? _SecondColor.rgb : _HandColor.rgb;
    return vec4(light(c, normalize(vNormal) * (gl_FrontFacing ? 1.0 : -1.0), 0.3, 1.0), 1.0);
}
