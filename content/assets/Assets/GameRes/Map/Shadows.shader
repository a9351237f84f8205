shader Map/Shadows
queue 3100
cull off
zwrite off
blend alpha
tone off
fog off
shadow off
color _Color #3B2A3A

fragment:
vec4 shade() {
    return vec4(_Color.rgb, (1.0 - sunlight(vec3(0, 1, 0))) * 0.5);
}
