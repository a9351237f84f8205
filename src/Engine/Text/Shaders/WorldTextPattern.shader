shader World/Text Pattern
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
shadow off
fog on
uses text
texture _PatternTex white
color _PatternTintColor #FFFFFF
float _CustomTimer 0
float _UseZY 0
float _RotateValue 0
vector _WorldPosition 0 0 0 0
vector _CenterPosition 0 0 0 0

fragment:
vec4 shade() {
    // Turns with the letters and stays in its place between them.
    vec3 p = vPosition - _CenterPosition.xyz, from = _CenterPosition.xyz - _WorldPosition.xyz;
    vec2 at = _UseZY > 0.5 ? p.zy : p.xy, start = _UseZY > 0.5 ? from.zy : from.xy;
    float s = clamp(_RotateValue, -1.0, 1.0), c = sqrt(1.0 - s * s);
    at = vec2(c * at.x + s * at.y, c * at.y - s * at.x) + start;
    vec4 pattern = texture(_PatternTex, at * _PatternTex_ST.xy + _PatternTex_ST.zw + vec2(_CustomTimer, 0.0));
    return drawGlyph(vUv.xy, vColor * pattern * _PatternTintColor);
}
