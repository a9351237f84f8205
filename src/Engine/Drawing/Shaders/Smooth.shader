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
    vec2 size = abs(_MainTex_Size.xy);
    ivec2 last = ivec2(size) - 1, p = ivec2(at * size), low = max(p - 1, 0), high = min(p + 1, last);
    float a = strength(texelFetch(_MainTex, ivec2(low.x, high.y), 0)), b = strength(texelFetch(_MainTex, high, 0));
    float c = strength(texelFetch(_MainTex, low, 0)), d = strength(texelFetch(_MainTex, ivec2(high.x, low.y), 0)), m = strength(here);
    float least = min(m, min(min(a, b), min(c, d))), most = max(m, max(max(a, b), max(c, d)));
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008)), -6.0, 6.0) * t;
    // Most of a picture without a room is empty; its edges are rounded from within. A processor leaves out the rounds of a loop, but never a side of an if.
    int samples = here.a < 0.004 || most - least < 0.03 + 0.05 * here.g ? 0 : 4;
    vec4 near = here, far = here, sum = vec4(0);
    float part = -1.0 / 6.0;
    for (int i = 0; i < samples; i++) {
        sum += textureLod(_MainTex, at + along * part, 0.0);
        if (i == 1) near = sum * 0.5;
        if (i == 3) far = sum * 0.25;
        part = i == 1 ? -0.5 : -part;
    }
    float s = strength(far);
    return s < least || s > most ? near : far;
}
