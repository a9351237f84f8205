shader Hidden/SmoothFilled
// As Hidden/Smooth, for a picture without transparent pixels. Rounds colours as they are stored, which is much quicker without a graphics card.
cull off
ztest always
zwrite off
tone off
fog off
light encoded
texture _MainTex white
// The picture has another size than the screen.
variant SCALED

fragment:
float strength(ivec2 p) { return stored(texelFetch(_MainTex, p, 0)).g; }

vec4 shade() {
    vec2 t = _MainTex_Size.zw, uv = vUv.xy;
    ivec2 last = ivec2(abs(_MainTex_Size.xy)) - 1, p = ivec2(uv * abs(_MainTex_Size.xy)), low = max(p - 1, 0), high = min(p + 1, last);
    vec4 plain = stored(SCALED ? texture(_MainTex, uv) : texelFetch(_MainTex, p, 0));
    vec3 here = plain.rgb;
    float a = strength(ivec2(low.x, high.y)), b = strength(high), c = strength(low), d = strength(ivec2(high.x, low.y)), m = here.g;
    float least = min(m, min(min(a, b), min(c, d))), most = max(m, max(max(a, b), max(c, d)));
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008)), -6.0, 6.0) * t;
    // Most places have no edge. A processor leaves out the rounds of a loop, but never a side of an if.
    int samples = most - least < 0.045 ? 0 : 4;
    vec3 near = here, far = here, sum = vec3(0);
    float part = -1.0 / 6.0;
    for (int i = 0; i < samples; i++) {
        sum += stored(textureLod(_MainTex, uv + along * part, 0.0)).rgb;
        if (i == 1) near = sum * 0.5;
        if (i == 3) far = sum * 0.25;
        part = i == 1 ? -0.5 : -part;
    }
    // Text has left its places transparent.
    return vec4(mix(here, far.g < least || far.g > most ? near : far, plain.a), 1);
}
