shader Karaoke/Wave
// Bars around the stage. Each follows one of four bands, from bass to treble; the picture's third decides how dense they are.
queue 2980
blend alpha
zwrite off
cull off
fog off
shadow off
tone off
texture _BaseMap white
color _BaseColor #FFFFFF
color _Top #FFFFFF
vector _AudioBands
float _WaveHeight_1 0.1
float _WaveHeight_2 0.1
float _WaveHeight_3 0.1
float _NoiseIntensity 0.2
vector _SmoothStep 0.2

vertex:
void displace(inout Corner c) {
    float bar = c.uv1.x * 6.2831853;
    float high = _AudioBands.x * _WaveHeight_1 * (0.6 + 0.4 * sin(bar * 3.0)) + _AudioBands.y * _WaveHeight_2 * (0.5 + 0.5 * sin(bar * 7.0 + 1.0))
        + _AudioBands.z * _WaveHeight_3 * (0.5 + 0.5 * sin(bar * 13.0 + 2.0)) + _AudioBands.w * _NoiseIntensity * 0.3 * fract(sin(bar * 91.7) * 437.5);
    // Low before whoever sings, high behind them.
    c.position.y *= (0.05 + high * 2.0) * mix(0.3, 1.0, smoothstep(-0.3, 0.5, c.position.z));
}

fragment:
vec4 shade() {
    float shown = step(fract(vUv1.x * 96.0 / 3.0) * 3.0, 0.9 + _BaseMap_ST.w * 3.1);
    return vec4(mix(_BaseColor.rgb, _Top.rgb, vUv.y), _BaseColor.a * shown * (0.85 - 0.75 * smoothstep(_SmoothStep.x, 1.0, vUv.y)));
}
