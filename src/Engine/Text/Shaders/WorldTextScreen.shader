shader World/Text Screen
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
shadow off
fog on
uses text
float _VertexOffsetY 0
float _VertexStartOffsetX 2.5
float _VertexEndOffsetX -2.5
float _ScrollSpeed 0.5
float _DebugSwitch 0
float _DebugOffsetX 0
vector _Window -1.25 1.25 0 0
float _IsPicture 0

vertex:
void displace(inout Corner c) {
    float way = max(_VertexStartOffsetX - _VertexEndOffsetX, 1e-3);
    float moved = mix(_VertexStartOffsetX, _VertexEndOffsetX, fract(uTime.x * _ScrollSpeed / way));
    c.position.xy += vec2(_DebugSwitch > 0.5 ? _DebugOffsetX : moved, _VertexOffsetY);
}

fragment:
vec4 shade() {
    if (vLocal.x < _Window.x || vLocal.x > _Window.y) discard;
    return _IsPicture > 0.5 ? texture(_MainTex, vUv.xy) * vColor : drawGlyph(vUv.xy, vColor);
}
