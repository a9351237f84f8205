shader Drum
// A turning drum seen from the front: it fades into the card where it bends away.
tone off
shadow off

fragment:
vec4 shade() {
    float side = abs(vUv.y * 2.0 - 1.0);
    return vec4(mix(vec3(1.0, 0.92, 0.85), vec3(1.0, 0.965, 0.93), side * side), 1.0);
}
