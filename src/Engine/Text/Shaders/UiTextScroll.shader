shader UI/Text Scroll
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
shadow off
fog off
uses text
float _ScrollTimer 0
vector _ScrollParams 0 0 0 0

vertex:
void displace(inout Corner c) {
    if (_ScrollParams.x > 0.0)
        c.position.x += (0.5 - fract(_ScrollTimer * _ScrollParams.x)) * _ScrollParams.y;
}

fragment:
vec4 shade() {
    const float soft = 8.0;
    vec4 c = drawGlyph(vUv.xy, vColor);
    if (_ScrollParams.w > _ScrollParams.z)
        c.a *= clamp((vLocal.x - _ScrollParams.z) / soft, 0.0, 1.0) * clamp((_ScrollParams.w - vLocal.x) / soft, 0.0, 1.0);
    return c;
}
