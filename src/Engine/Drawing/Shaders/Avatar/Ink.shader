shader Avatar/Ink
// Lines and areas drawn on the face, the inside of the mouth: hardly shaded.
shadow off
cull off
color _BaseColor #FFFFFF
float _QueueOffset 0
float _DitherAlpha 1

fragment:
vec4 shade() {
    fade(_DitherAlpha);
    Surface s = Surface(vColor.rgb * _BaseColor.rgb, normalize(vNormal), 0.0, 0.0, 0.4, 0.45, vec3(0), 0.0);
    return vec4(light(s), 1);
}
