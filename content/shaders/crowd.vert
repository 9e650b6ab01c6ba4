// Places a vertex of one of many bodies in the sun's shadow map.
layout(location = 0) in vec4 positionAndRow;
layout(location = 1) in vec4 boneNumbers;
layout(location = 2) in vec4 boneWeights;

uniform mat4 viewProjection;
uniform sampler2D poses;        // a row for each body, three columns for each bone: from rest into the world

vec4 column(float bone, int number)
{
    return texelFetch(poses, ivec2(int(bone) * 3 + number, int(positionAndRow.w)), 0);
}

vec3 movedBy(float bone)
{
    return vec4(positionAndRow.xyz, 1.0) * mat3x4(column(bone, 0), column(bone, 1), column(bone, 2));
}

void main()
{
    vec4 b = boneNumbers, w = boneWeights / dot(boneWeights, vec4(1.0));
    gl_Position = viewProjection * vec4(mat4x3(movedBy(b.x), movedBy(b.y), movedBy(b.z), movedBy(b.w)) * w, 1.0);
    gl_Position.z = max(gl_Position.z, -1.0);   // as in place.vert
}
