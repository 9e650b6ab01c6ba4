// Places a vertex of one copy of a mesh. SKINNED follows bones; FLAT is for masks and depth, SUN for shadows.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 direction;
layout(location = 2) in vec4 paint;         // colour, openness
layout(location = 3) in vec4 finishAndPlace; // gloss, finish, coordinates
layout(location = 6) in vec4 copyX;
layout(location = 7) in vec4 copyY;
layout(location = 8) in vec4 copyZ;
layout(location = 9) in vec4 copyTint;
layout(location = 10) in vec4 copyExtras;   // tile of the light map, glow, more gloss

uniform mat4 viewProjection;

#ifdef SKINNED
layout(location = 4) in vec4 boneNumbers;
layout(location = 5) in vec4 boneWeights;
uniform vec4 bones[48 * 3];                 // three columns each, from rest to pose
uniform vec3 dye;                           // multiplies the colours of the top
out vec3 restPlace;
#endif

invariant gl_Position;                      // walls are drawn twice, and must meet their own depth

flat out vec4 tint;
#ifndef FLAT
const int PLAIN = 0, PATTERN = 4, GLOWING = 5, CLOTH = 12;
uniform vec3 glowColor;                     // multiplies all that glows
uniform vec3 ambientLight[5];
flat out vec3 ambient[5];                   // handed on, as each pixel would take longer to look it up
#include "common.glsl"
#include "surroundings.glsl"
out vec3 normal;
out vec3 place;
out vec4 surface;
out vec3 glossAndCoordinates;
flat out vec2 finishAndGlow;
#ifdef FAST
out vec3 around;                            // the light from there changes so little that corners are enough
#endif
#ifdef WINDOWSUN
uniform vec4 windowNumber;                  // times a place: how many windows down the row its ray of sun came in
uniform vec3 windowHeight;                  // times its x and y: how high there, from -1 at the sill to 1 at the top
out vec2 window;
#endif
#endif

void main()
{
    vec4 p = vec4(position, 1.0);
    vec3 n = direction;
#ifdef SKINNED
    ivec4 b = ivec4(boneNumbers) * 3;
    vec4 w = boneWeights / dot(boneWeights, vec4(1.0));
    mat3x4 pose = mat3x4(
        bones[b.x] * w.x + bones[b.y] * w.y + bones[b.z] * w.z + bones[b.w] * w.w,
        bones[b.x + 1] * w.x + bones[b.y + 1] * w.y + bones[b.z + 1] * w.z + bones[b.w + 1] * w.w,
        bones[b.x + 2] * w.x + bones[b.y + 2] * w.y + bones[b.z + 2] * w.z + bones[b.w + 2] * w.w);
    p.xyz = p * pose;
    n = vec4(n, 0.0) * pose;
    restPlace = position;
#endif
    mat3x4 copy = mat3x4(copyX, copyY, copyZ);
    p.xyz = p * copy;
    tint = copyTint;
#ifndef FLAT
    ambient = ambientLight;
    normal = vec4(n, 0.0) * copy;
    place = p.xyz;
    surface = vec4(pow(paint.rgb, vec3(2.2)), paint.a);
    glossAndCoordinates = vec3(finishAndPlace.x + copyExtras.w, finishAndPlace.zw + copyExtras.xy);
    finishAndGlow = vec2(finishAndPlace.y, copyExtras.z);
    int finish = int(finishAndPlace.y + 0.5);
#ifndef UNLIT
    vec3 glow = glowColor;
#ifdef OUTDOORS
    glow = max(glow, finishAndPlace.x);
#endif
    if (finish == GLOWING) surface.rgb *= glow * (2.0 + 6.0 * finishAndPlace.x);
#endif
#ifdef FAST
    around = fromAround(place, unit(normal));
#endif
#ifdef WINDOWSUN
    window = vec2(dot(windowNumber, vec4(place, 1.0)), dot(windowHeight, vec3(place.xy, 1.0)));
#endif
#ifdef SKINNED
    if (finish == CLOTH || finish == PATTERN) surface.rgb *= dye;
    if (finish == CLOTH) finishAndGlow.x = float(PLAIN);
#endif
#endif
    gl_Position = viewProjection * p;
#ifdef SUN
    gl_Position.z = max(gl_Position.z, -1.0);   // what stands between the sun and the shadow box casts a shadow too
#endif
}
