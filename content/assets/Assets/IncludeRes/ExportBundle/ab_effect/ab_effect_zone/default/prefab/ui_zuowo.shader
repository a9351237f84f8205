shader SeatMark
// Where an avatar that is let go sits down: a spot that breathes.
queue 3010
blend alpha
zwrite off
ztest disabled
cull off
shadow off
fog off
tone off
color _Color #3FCB94

fragment:
vec4 shade() {
    float from = length(vUv.xy - 0.5) * 2.0, beat = 0.5 + 0.5 * sin(uTime.x * 5.0);
    float spot = 1.0 - smoothstep(0.34, 0.4, from), ring = smoothstep(0.07, 0.02, abs(from - mix(0.6, 0.85, beat)));
    return vec4(_Color.rgb, max(spot * 0.9, ring * (1.0 - beat * 0.6)));
}
