shader Avatar/Glitch
// What is drawn already, torn into bands, its colours apart.
queue 3000
zwrite on
ztest less
shadow off
fog off
tone off
texture _GlitchPicture clear

vertex:
void displace(inout Corner c) { c.position += normalize(c.normal + vec3(0, 1e-5, 0)) * 0.012; }

fragment:
float chance(float a, float b) { return fract(sin(a * 12.9898 + b * 78.233) * 43758.5453); }

vec3 at(vec2 place) { return texel(_GlitchPicture, _GlitchPicture_Size, place).rgb; }

vec4 shade() {
    float beat = floor(uTime.x * 12.0), calm = step(0.35, chance(floor(uTime.x * 1.7), 3.0));
    // In lengths of the scene, whatever the distance.
    float unit = length(uViewProjection[0].xyz) / dot(vec4(vPosition, 1), vec4(uViewProjection[0].w, uViewProjection[1].w, uViewProjection[2].w, uViewProjection[3].w)) / 2.0;
    float wide = floor(vPosition.y * 7.0 + chance(beat, 1.0) * 5.0), thin = floor(vPosition.y * 40.0);
    float torn = (chance(wide, beat) - 0.5) * step(0.55 + 0.3 * calm, chance(beat, wide)) * 0.5 + (chance(thin, beat) - 0.5) * 0.03;
    vec2 place = gl_FragCoord.xy * uTarget.zw + vec2(torn * unit, 0);
    vec2 apart = vec2((0.015 + 0.045 * chance(beat, 7.0) * (1.0 - 0.6 * calm)) * unit, 0);
    vec3 c = vec3(at(place + apart).r, at(place).g, at(place - apart).b);
    c *= 0.86 + 0.14 * step(0.5, fract(vPosition.y * 26.0 - uTime.x * 1.5));
    return vec4(c + step(0.985, chance(thin, beat + 0.5)) * vec3(0.1, 0.6, 0.6), 1);
}
