shader Sky/Sea
// The sky over the boats. Its colours follow the hour; without anybody who sets them it is dusk.
cull off
zwrite off
tone off
fog off
shadow off
color _SeaTop #5C66B8
color _SeaMiddle #D993B6
color _SeaHorizon #FFCB9E
color _SeaGlow #FFB070
color _SeaDisc #FFF3D6
vector _SeaSun -0.2 0.1 -0.97 0

fragment:
vec4 shade() {
    vec3 way = normalize(vPosition - uCameraPosition.xyz);
    float up = max(way.y, 0.0);
    vec3 c = mix(_SeaHorizon.rgb, _SeaMiddle.rgb, smoothstep(0.0, 0.24, up));
    c = mix(c, _SeaTop.rgb, smoothstep(0.14, 0.72, up));
    float near = max(dot(way, _SeaSun.xyz), 0.0);
    float wide = near * near;
    wide *= wide;
    wide *= wide;
    float close = wide * wide;
    close *= close;
    close *= close;
    c += _SeaGlow.rgb * (wide * 0.22 + close * 0.5) * (1.0 - c);
    return vec4(mix(c, _SeaDisc.rgb, smoothstep(0.99945, 0.99962, near) * _SeaDisc.a), 1);
}
