shader QuickPostSign
// The round picture of what a ready-made post joins.
queue 3010
blend alpha
zwrite off
cull off
shadow off
fog off
tone off
texture _BaseMap clear
color _Tint #FFFFFF

fragment:
vec4 shade() {
    vec4 picture = _BaseMap_at(vUv.xy);
    float away = length(vUv.xy * 2.0 - 1.0), soft = fwidth(away) + 0.001;
    return vec4(mix(_Tint.rgb, picture.rgb, picture.a), 1.0 - smoothstep(1.0 - soft, 1.0, away));
}
