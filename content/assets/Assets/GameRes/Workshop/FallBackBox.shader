shader Dot/FallBackBox
// A gift box of any size whose ribbon stays as wide as it is.
color _BoxColor #F2776B
color _RibbonColor #FFF1C9
vector _Length 1 0 0 0
vector _Width 1 0 0 0
vector _Height 1 0 0 0
float _Ribbon 0.07

vertex:
void displace(inout Corner c) { c.position *= vec3(_Length.x, _Height.x, _Width.x); }

fragment:
vec4 shade() {
    vec2 across = abs(vLocal.xz);
    bool tied = min(across.x, across.y) < _Ribbon;
    float lid = smoothstep(0.0, 0.02, abs(vLocal.y - _Height.x * 0.28));
    return vec4(light((tied ? _RibbonColor.rgb : _BoxColor.rgb) * (0.8 + 0.2 * lid), normalize(vNormal), tied ? 0.5 : 0.15, 1.0), 1);
}
