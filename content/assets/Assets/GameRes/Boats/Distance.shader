shader Boats/Distance
// Things far away: a lit and a shaded side, and the air between. What isn't shown has the sky's colours.
fog off
shadow off
color _SeaTop #5C66B8
color _SeaHorizon #FFCB9E
color _SeaMiddle #D993B6
color _SeaCloud #FFE2C8
color _SeaShade #B487BC
vector _SeaSun -0.2 0.1 -0.97 0
float _Strength 1

fragment:
vec4 shade() {
    vec3 n = normalize(vNormal), way = normalize(vPosition - uCameraPosition.xyz);
    float lit = smoothstep(-0.95, 0.7, dot(n, normalize(_SeaSun.xyz + vec3(0.0, 0.9, 0.0))));
    vec3 c = mix(_SeaShade.rgb, _SeaCloud.rgb, lit) * vColor.rgb;
    float haze = max(vColor.a, 1.0 - smoothstep(-0.01, 0.17, way.y));
    vec3 sky = mix(mix(_SeaHorizon.rgb, _SeaMiddle.rgb, smoothstep(0.0, 0.24, way.y)), _SeaTop.rgb, smoothstep(0.14, 0.72, way.y));
    return vec4(mix(c, sky, max(haze * 0.94, 1.0 - _Strength)), 1);
}
