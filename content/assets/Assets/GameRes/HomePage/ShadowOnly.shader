shader HomePage/ShadowOnly
queue 3100
cull off
zwrite off
blend alpha
tone off
fog off
shadow off
color _Color #3B2A3A
float _Size 20
float _Sun 1

fragment:
vec4 shade() {
    float away = length(vLocal.xy) * _Size;
    float feet = 0.3 * smoothstep(0.62, 0.08, away);
    float sun = (1.0 - sunlight(vec3(0, 1, 0))) * 0.6 * smoothstep(3.2, 1.2, away) * _Sun;
    return vec4(_Color.rgb, max(feet, sun));
}
