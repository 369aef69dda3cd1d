// Each instance of a mesh has rows of its own: three of its matrix, a tint and a glow for each of its slots, three for each joint.
uniform samplerBuffer instances;
uniform int firstRow, instanceSize, slot;

int instance() { return firstRow + gl_InstanceID * instanceSize; }

mat4x3 rowsAt(int at) {
    return transpose(mat3x4(texelFetch(instances, at), texelFetch(instances, at + 1), texelFetch(instances, at + 2)));
}

#ifdef SKIN
layout(location = 5) in uvec4 joints;
layout(location = 6) in vec4 weights;
uniform int firstJoint;

mat4x3 placement() {
    int at = instance() + firstJoint;
    return rowsAt(at + 3 * int(joints.x)) * weights.x + rowsAt(at + 3 * int(joints.y)) * weights.y
         + rowsAt(at + 3 * int(joints.z)) * weights.z + rowsAt(at + 3 * int(joints.w)) * weights.w;
}
#else
mat4x3 placement() { return rowsAt(instance()); }
#endif

vec4 tintOf() { return texelFetch(instances, instance() + 3 + 2 * slot); }
vec3 glowOf() { return texelFetch(instances, instance() + 4 + 2 * slot).rgb; }
