shader Dot/LitFlower
// A plant that sways: the higher up, the farther. What hangs on a stem goes where the stem has carried it.
float _lifeTime 0
float _BendAmount 0
vector _BendAxis 0 0 1 0
float _HaveRoot 0
vector _RootPos 0 0 0 0
vector _RootOffset 0 0 0 0
float _High 0.5
// A stem bends as one, so that what hangs on it can follow.
float _Stem 0

vertex:
void displace(inout Corner c) {
    vec3 axis = normalize(_BendAxis.xyz * mat3(uObject) + vec3(0, 1e-5, 0));
    float up = clamp(c.position.y / _High, 0.0, 1.2);
    float wave = _Stem > 0.5 ? sin(6.2832 * fract(_lifeTime)) : 0.4 + sin(6.2832 * fract(_lifeTime) + up * 1.5);
    if (_HaveRoot > 0.5) c.position += (_RootPos.xyz - uObject[3].xyz) * mat3(uObject) * 2.6;
    else c.position += cross(axis, c.position) * (_BendAmount * 2.6 * wave * up);
}

fragment:
vec4 shade() { return vec4(light(vColor.rgb, normalize(vNormal), 0.2, 1.0), 1.0); }
