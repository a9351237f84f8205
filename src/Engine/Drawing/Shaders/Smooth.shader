shader Hidden/Smooth
// Brings a picture onto the screen and rounds the steps at its edges, also at those against what is transparent.
cull off
ztest always
zwrite off
alpha kept
tone off
fog off
texture _MainTex white

fragment:
float strength(vec4 c) { return c.g + c.a; }

vec4 shade() {
    vec2 t = _MainTex_Size.zw, at = vUv.xy;
    vec4 here = texture(_MainTex, at);
    // Most of a picture without a room is empty; its edges are rounded from within.
    if (here.a < 0.004) return here;
    float a = strength(texture(_MainTex, at + vec2(-t.x, t.y))), b = strength(texture(_MainTex, at + t));
    float c = strength(texture(_MainTex, at - t)), d = strength(texture(_MainTex, at + vec2(t.x, -t.y))), m = strength(here);
    float least = min(m, min(min(a, b), min(c, d))), most = max(m, max(max(a, b), max(c, d)));
    if (most - least < 0.03 + 0.05 * here.g) return here;
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008)), -6.0, 6.0) * t;
    vec4 near = 0.5 * (texture(_MainTex, at - along / 6.0) + texture(_MainTex, at + along / 6.0));
    vec4 far = 0.5 * near + 0.25 * (texture(_MainTex, at - along * 0.5) + texture(_MainTex, at + along * 0.5));
    float s = strength(far);
    return s < least || s > most ? near : far;
}
