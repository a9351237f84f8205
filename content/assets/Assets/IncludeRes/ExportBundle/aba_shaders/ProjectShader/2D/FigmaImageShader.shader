shader UI/Shape
queue 3000
cull off
ztest lessequal
zwrite off
blend alpha
tone off
fog off
shadow off
texture _MainTex white
vector _StrokeColor 1 1 1 1
vector _FillColor 1 1 1 1
float _StrokeWidth 0
vector _CornerRadius 0 0 0 0
vector _ArcAngleRangeInnerRadius 0 6.2831855 1 0
array _GradientColors 16
array _GradientStops 4
array _GradientHandlePositions 4
float _GradientNumStops 0
array _StrokeGradientColors 16
array _StrokeGradientStops 4
array _StrokeGradientHandlePositions 4
float _StrokeGradientNumStops 0
float _RoundRadius 0
float _Padding 0
float _EnableMosaic 0
keyword PACKED
keyword STROKE
keyword LINEAR_GRADIENT
keyword RADIAL_GRADIENT
keyword STROKE_GRADIENT_LINEAR
keyword STROKE_GRADIENT_RADIAL
keyword SHAPE_RECTANGLE
keyword SHAPE_ELLIPSE
keyword SHAPE_STAR
keyword ARC_ANGLE_RANGE
keyword CLAMP_TEXTURE
keyword ALPHA_CLIP

vertex:
flat out vec4 sFill, sStroke, sSizes;
flat out vec2 sKind;

vec4 unpackColor(vec2 pairs) {
    pairs = floor(pairs + 0.5);
    vec2 high = floor(pairs / 256.0);
    return vec4(pairs.x - high.x * 256.0, high.x, pairs.y - high.y * 256.0, high.y) / 255.0;
}

/// Colours, sizes and kind of a shape that shares its material with others.
void displace(inout Corner c) {
    sFill = unpackColor(c.normal.xy);
    sStroke = unpackColor(vec2(c.normal.z, c.uv.w));
    sSizes = c.tangent;
    float kind = floor((c.uv.z + 0.01) / 1024.0);
    sKind = vec2(kind, max(c.uv.z - kind * 1024.0, 0.0));
}

fragment:
flat in vec4 sFill, sStroke, sSizes;
flat in vec2 sKind;

/// Negative inside. Radii: upper right, lower right, upper left, lower left.
float boxDistance(vec2 p, vec2 half_, vec4 radii) {
    vec2 side = p.x > 0.0 ? radii.xy : radii.zw;
    float r = min(p.y > 0.0 ? side.x : side.y, min(half_.x, half_.y));
    vec2 q = abs(p) - half_ + r;
    return min(max(q.x, q.y), 0.0) + length(max(q, 0.0)) - r;
}

float ellipseDistance(vec2 p, vec2 radii) {
    float k = length(p / radii);
    return k < 0.0001 ? -min(radii.x, radii.y) : k * (k - 1.0) / length(p / (radii * radii));
}

float starDistance(vec2 p, vec2 half_) {
    const vec2 k1 = vec2(0.809016994, -0.587785252), k2 = vec2(-0.809016994, -0.587785252);
    // The points reach the box's edges.
    p = p / half_ * vec2(0.95105652, 0.9045085) + vec2(0.0, 0.0954915);
    p.x = abs(p.x);
    p -= 2.0 * max(dot(k1, p), 0.0) * k1;
    p -= 2.0 * max(dot(k2, p), 0.0) * k2;
    p.x = abs(p.x);
    p.y -= 1.0;
    vec2 edge = 0.44 * vec2(-k1.y, k1.x) - vec2(0, 1);
    float h = clamp(dot(p, edge) / dot(edge, edge), 0.0, 1.0);
    return length(p - edge * h) * sign(p.y * edge.x - p.x * edge.y) * min(half_.x, half_.y);
}

/// Angles run clockwise from the right.
float arcDistance(vec2 p, vec2 range) {
    float middle = (range.x + range.y) / 2.0, open = clamp((range.y - range.x) / 2.0, 0.0, 3.14159265);
    vec2 way = vec2(cos(middle), -sin(middle));
    p = vec2(dot(p, way), abs(p.x * way.y - p.y * way.x));
    vec2 edge = vec2(cos(open), sin(open));
    float side = p.y * edge.x - p.x * edge.y;
    float near = length(p - edge * max(dot(p, edge), 0.0));
    return side > 0.0 ? near : -near;
}

vec4 gradient(vec2 at, vec4 colors[16], vec4 stops[4], vec4 handles[4], float count, bool radial) {
    vec2 from = handles[0].xy, a = handles[0].zw - from, b = handles[1].xy - from, p = at - from;
    float t;
    if (radial) {
        float area = a.x * b.y - a.y * b.x;
        area = abs(area) < 1e-6 ? 1e-6 : area;
        t = length(vec2(p.x * b.y - p.y * b.x, a.x * p.y - a.y * p.x) / area);
    } else {
        t = dot(p, a) / max(dot(a, a), 1e-6);
    }
    vec4 c = colors[0];
    for (int i = 1; i < 16; i++) {
        if (float(i) >= count) break;
        float before = stops[(i - 1) / 4][(i - 1) % 4], next = stops[i / 4][i % 4];
        c = mix(c, colors[i], next > before ? clamp((t - before) / (next - before), 0.0, 1.0) : step(next, t));
    }
    return c;
}

vec4 paint(vec4 c) { return vec4(toLinear(c.rgb), c.a); }

vec4 shade() {
    vec2 size = vUv1.zw, half_ = size / 2.0, p = (vUv1.xy - 0.5) * size;
    // 0 rectangle, 1 ellipse, 2 star; 4 more for an arc
    float kind = PACKED ? sKind.x : SHAPE_ELLIPSE ? 1.0 : SHAPE_STAR ? 2.0 : 0.0;
    bool arc = PACKED ? kind > 3.5 : ARC_ANGLE_RANGE;
    kind = mod(kind, 4.0);
    vec4 sizes = PACKED ? sSizes : kind == 1.0 ? _ArcAngleRangeInnerRadius : _CornerRadius;
    float stroke = PACKED ? sKind.y : STROKE ? _StrokeWidth : 0.0;
    float d;
    if (kind == 1.0) {
        d = ellipseDistance(p, half_);
        if (sizes.z > 0.0 && sizes.z < 1.0) d = max(d, -ellipseDistance(p, half_ * sizes.z));
        if (arc) d = max(d, arcDistance(p, sizes.xy));
    } else if (kind == 2.0) {
        // Its corners are round where they have a radius.
        float r = min(sizes.x, min(half_.x, half_.y) * 0.5);
        d = starDistance(p, half_ - r * 1.4) - r;
    } else {
        if (_RoundRadius > 0.0) sizes = max(sizes, vec4(_RoundRadius));
        d = boxDistance(p, half_ - _Padding, sizes);
    }
    float pixel = max(length(vec2(dFdx(p.x), dFdy(p.x))), 1e-4);
    float cover = clamp(0.5 - d / pixel, 0.0, 1.0);

    vec2 uv = vUv.xy;
    if (_EnableMosaic > 0.5) {
        float cells = 12.0;
        uv = (floor(uv * cells) + 0.5) / cells;
    }
    vec4 picture = texel(_MainTex, _MainTex_Size, uv);
    if (_EnableMosaic > 0.5) {
        // Each tile takes the colour of all of it, or a small bright spot would show through.
        picture = vec4(0);
        for (int i = 0; i < 9; i++) picture += texel(_MainTex, _MainTex_Size, uv + (vec2(i % 3, i / 3) - 1.0) / 36.0) / 9.0;
    }
    if (CLAMP_TEXTURE && (any(lessThan(vUv.xy, vec2(0))) || any(greaterThan(vUv.xy, vec2(1))))) picture.a = 0.0;

    vec4 c = PACKED ? sFill : _FillColor;
    if (LINEAR_GRADIENT || RADIAL_GRADIENT)
        c = gradient(vUv1.xy, _GradientColors, _GradientStops, _GradientHandlePositions, _GradientNumStops, RADIAL_GRADIENT);
    c = paint(c) * picture;
    if (stroke > 0.01) {
        vec4 line = PACKED ? sStroke : _StrokeColor;
        if (STROKE_GRADIENT_LINEAR || STROKE_GRADIENT_RADIAL)
            line = gradient(vUv1.xy, _StrokeGradientColors, _StrokeGradientStops, _StrokeGradientHandlePositions, _StrokeGradientNumStops, STROKE_GRADIENT_RADIAL);
        line = paint(line);
        float share = clamp(0.5 + (d + stroke) / pixel, 0.0, 1.0) * line.a;
        float alpha = share + c.a * (1.0 - share);
        c = vec4(alpha > 0.0 ? (line.rgb * share + c.rgb * c.a * (1.0 - share)) / alpha : line.rgb, alpha);
    }
    c *= vColor;
    c.a *= cover;
    if (ALPHA_CLIP && c.a < 0.001) discard;
    return c;
}
