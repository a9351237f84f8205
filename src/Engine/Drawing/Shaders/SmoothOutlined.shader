shader Hidden/SmoothOutlined
// As Hidden/Smooth, for a small picture without glow: colours stay as they are stored, which is much quicker without a graphics card.
cull off
ztest always
zwrite off
alpha kept
tone off
fog off
light encoded
texture _MainTex white

fragment:
float strength(vec4 c) { return c.g + c.a; }
float strength(ivec2 p) { return strength(stored(texelFetch(_MainTex, p, 0))); }

/// Colours come with their alpha in them, in linear light; mixed ones have it in what is stored.
vec4 mixed(vec4 c) { return vec4(toSrgb(toLinear(c.rgb / max(c.a, 0.0001)) * c.a), c.a); }

vec4 shade() {
    vec2 t = _MainTex_Size.zw, uv = vUv.xy;
    ivec2 last = ivec2(abs(_MainTex_Size.xy)) - 1, p = ivec2(uv * abs(_MainTex_Size.xy)), low = max(p - 1, 0), high = min(p + 1, last);
    vec4 here = stored(texelFetch(_MainTex, p, 0));
    float a = strength(ivec2(low.x, high.y)), b = strength(high), c = strength(low), d = strength(ivec2(high.x, low.y)), m = strength(here);
    float least = min(m, min(min(a, b), min(c, d))), most = max(m, max(max(a, b), max(c, d)));
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008)), -6.0, 6.0) * t;
    // Most of a picture without a room is empty; its edges are rounded from within. A processor leaves out the rounds of a loop, but never a side of an if.
    int samples = here.a < 0.004 || most - least < 0.045 ? 0 : 4;
    vec4 near = here, far = here, sum = vec4(0);
    float part = -1.0 / 6.0;
    for (int i = 0; i < samples; i++) {
        sum += stored(textureLod(_MainTex, uv + along * part, 0.0));
        if (i == 1) near = mixed(sum * 0.5);
        if (i == 3) far = mixed(sum * 0.25);
        part = i == 1 ? -0.5 : -part;
    }
    float s = strength(far);
    return s < least || s > most ? near : far;
}
