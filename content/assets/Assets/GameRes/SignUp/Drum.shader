shader Drum
// A turning drum seen from the front: darker where it bends away.
tone off
shadow off

fragment:
vec4 shade() {
    float side = abs(vUv.y * 2.0 - 1.0);
    return vec4(mix(vec3(1.0, 0.96, 0.93), vec3(0.86, 0.70, 0.63), side * side * side), 1.0);
}
