// Puts the corners of a sprite or of a mesh where their particle is.
uniform samplerBuffer uInstanceRows;

const int FacingCamera = 0, FacingWay = 1;

void displace(inout Corner c) {
    int row = uInstances.x + gl_InstanceID * 3;
    vec4 place = texelFetch(uInstanceRows, row), turn = texelFetch(uInstanceRows, row + 1);
    c.color *= texelFetch(uInstanceRows, row + 2);
    float angle = turn.w;
    if (uInstances.y > FacingWay) {
        vec3 axis = turn.xyz, p = c.position, n = c.normal;
        float s = sin(angle), k = 1.0 - cos(angle);
        p += s * cross(axis, p) + k * cross(axis, cross(axis, p));
        n += s * cross(axis, n) + k * cross(axis, cross(axis, n));
        c.position = place.xyz + p * place.w;
        c.normal = n;
        return;
    }
    // towards the camera, in the object's own measure
    mat3 m = mat3(uObject);
    vec3 right = vec3(uView[0][0], uView[1][0], uView[2][0]), up = vec3(uView[0][1], uView[1][1], uView[2][1]);
    if (uInstances.y == FacingWay) {
        vec3 way = m * turn.xyz;
        vec2 ahead = vec2(dot(way, right), dot(way, up));
        angle = dot(ahead, ahead) > 1e-8 ? atan(-ahead.x, ahead.y) : 0.0;
    }
    vec2 q = mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * c.position.xy;
    c.position = place.xyz + (right * q.x + up * q.y) * m * (place.w / max(length(m[0]), 1e-6));
    c.normal = -vec3(uView[0][2], uView[1][2], uView[2][2]) * m;
}
