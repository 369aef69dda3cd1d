// Each thing that is drawn has a record: three rows of its matrix, a tint for each of its slots, three rows for each joint.
uniform samplerBuffer records;
uniform int firstRecord, recordSize, slot;

int record() { return firstRecord + gl_InstanceID * recordSize; }

mat4x3 rowsAt(int at) {
    return transpose(mat3x4(texelFetch(records, at), texelFetch(records, at + 1), texelFetch(records, at + 2)));
}

#ifdef SKIN
layout(location = 5) in uvec4 joints;
layout(location = 6) in vec4 weights;
uniform int firstJoint;

mat4x3 placement() {
    int at = record() + firstJoint;
    return rowsAt(at + 3 * int(joints.x)) * weights.x + rowsAt(at + 3 * int(joints.y)) * weights.y
         + rowsAt(at + 3 * int(joints.z)) * weights.z + rowsAt(at + 3 * int(joints.w)) * weights.w;
}
#else
mat4x3 placement() { return rowsAt(record()); }
#endif

vec4 tintOf() { return texelFetch(records, record() + 3 + 2 * slot); }
vec3 glowOf() { return texelFetch(records, record() + 4 + 2 * slot).rgb; }
