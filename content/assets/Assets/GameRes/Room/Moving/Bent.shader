shader Room/Bent
// Solid glass: it shows what is behind it, bent and upside down as a lens does it.
queue 2990
shadow off
texture _FullScreenTex white
color _Tint #EAF6FF
float _Bend 0.09

fragment:
vec4 shade() {
    vec3 n = normalize(vNormal), v = toCamera();
    vec3 right = vec3(uView[0][0], uView[1][0], uView[2][0]), up = vec3(uView[0][1], uView[1][1], uView[2][1]);
    vec2 lens = vec2(dot(n, right), dot(n, up));
    float facing = clamp(dot(n, v), 0.0, 1.0), away = 1.0 - facing;
    // From above it is about as wide as it is high, whatever the window is.
    vec2 at = gl_FragCoord.xy * uTarget.zw - lens * (0.4 + 0.6 * facing) * _Bend * vec2(uTarget.y * uTarget.z, 1.0);
    vec3 behind = texel(_FullScreenTex, _FullScreenTex_Size, clamp(at, 0.002, 0.998)).rgb;
    float gleam = pow(max(dot(n, normalize(uSunDirection.xyz + v)), 0.0), 80.0) + smoothstep(0.05, 0.0, abs(length(lens - vec2(-0.45, 0.5)) - 0.12)) * 0.25;
    return vec4(mix(behind * _Tint.rgb, vec3(1), away * away * away * away * 0.3) + gleam, 1.0);
}
