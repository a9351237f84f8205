shader Square/Meadow
// Grass and paths that lie where they are however large the floor is. The picture holds numbers: distance from the path, tone, lantern light.
texture _Ground white
color _Grass #A9DDB4
color _GrassDeep #86CBA4
color _Path #FBEBDD
color _Seam #E9CDBB
color _Glow #000000
color _Hour #FFFFFF
float _Size 24

fragment:
vec4 shade() {
    vec4 here = textureLod(_Ground, fract(vPosition.xz / _Size), 0.0);
    float grass = smoothstep(0.47, 0.53, here.r);
    float rim = smoothstep(0.36, 0.5, here.r) * (1.0 - grass) + 0.55 * grass * smoothstep(0.62, 0.5, here.r);
    vec3 c = mix(mix(_Seam.rgb, _Path.rgb, here.g), mix(_GrassDeep.rgb, _Grass.rgb, smoothstep(0.2, 0.75, here.g)), grass);
    c *= _Hour.rgb * (1.0 - 0.22 * rim);
    return vec4(light(c, vec3(0, 1, 0), 0.0, 1.0) + c * _Glow.rgb * here.b, 1.0);
}
