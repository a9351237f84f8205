shader RoomSpace/Outline
// The edges of a wall or a floor of the chosen cube: top, bottom, left and right, those that are 1.
queue 2950
blend alpha
zwrite off
cull off
shadow off
fog off
tone off
vector _Selection 1 1 1 1
float _UVBoundary 0.02
float _DrawInNormalDir 0
color _Color #F2776B

fragment:
vec4 shade() {
    vec4 away = vec4(1.0 - vUv.y, vUv.y, vUv.x, 1.0 - vUv.x);
    vec4 soft = vec4(fwidth(vUv.y), fwidth(vUv.y), fwidth(vUv.x), fwidth(vUv.x)) + 0.0001;
    vec4 edge = (1.0 - smoothstep(vec4(_UVBoundary) - soft, vec4(_UVBoundary), away)) * _Selection;
    float line = max(max(edge.x, edge.y), max(edge.z, edge.w));
    return vec4(_Color.rgb, line * _Color.a);
}
