shader Outline
// A rim of even width around what it is drawn over: the back of a slightly larger copy. Add it behind a renderer's own materials.
queue 2010
cull front
shadow off
fog off
tone off
color _OutlineColor #FFFFFF
// Width in lengths of the scene; mode 2 is for flat things: it grows sideways only.
float _Outline 0.012
float _Mode 1
float _DitherAlpha 1

vertex:
void displace(inout Corner c) {
    vec3 away = _Mode > 1.5 ? normalize(vec3(c.position.x, 0, c.position.z) + 1e-5) : normalize(c.normal);
    float scale = length(uObject[0].xyz);
    c.position += away * _Outline / max(scale, 1e-4);
}

fragment:
vec4 shade() {
    fade(_DitherAlpha);
    return vec4(_OutlineColor.rgb, 1);
}
