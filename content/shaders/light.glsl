// The light that arrives at a place: sun, surroundings, lamps.
#include "surroundings.glsl"

uniform vec3 sunDirection;      // towards the sun
uniform vec3 sunColor;
uniform vec3 softSun;           // from the same direction, without shadows
uniform float exposure;

// Filmic curve: soft toe, long shoulder. Half of it follows the brightest channel, which keeps the hue.
vec3 film(vec3 light)
{
    vec4 x = vec4(light, max(light.r, max(light.g, light.b))) * exposure;
    vec4 share = (2.51 * x + 0.03) / (x * (2.43 * x + 0.59) + 0.14);
    return clamp(x.rgb * mix(share.rgb, share.aaa, 0.55), 0.0, 1.0);
}

// A room that nobody sees: dark horizon, bright ceiling, two soft boxes.
vec3 reflectedRoom(vec3 r, float gloss)
{
    float level = (r.y + 0.04) / 0.16, soft = mix(0.30, 0.05, gloss);
    vec3 light = ambientFrom(r) * (0.50 + 0.75 * smoothstep(-0.05, 0.55, r.y))
        * (1.0 - 0.45 / (1.0 + level * level * 2.0));
    float boxes = smoothstep(0.90 - soft, 0.90 + soft * 0.5, dot(r, vec3(-0.457, 0.629, 0.629))) * 1.7
                + smoothstep(0.93 - soft, 0.93 + soft * 0.5, dot(r, vec3(0.816, 0.435, 0.381))) * 0.8;
    return light + ambient[0] * 0.8 * boxes;
}

#ifdef WINDOWSUN
uniform vec3 windowSun;
uniform vec2 windowRow;         // how many there are, and a window's distance from the next one in halves of its width
uniform float windowOpenings[18];

// Sun through a row of windows, in pools: too small for a shadow map. They go on beyond its ends, where doors have
// windows of their own, but not on people: there they would lie on one leg of everybody who comes aboard.
vec3 poolsOfSun(vec2 window)
{
#ifdef SKINNED
    const float SHARPNESS = 1.3;
#else
    const float SHARPNESS = 3.0;
#endif
    vec2 at = vec2((fract(window.x) - 0.5) * windowRow.y, window.y), squares = at * at;
    float share = clamp(SHARPNESS - SHARPNESS * dot(squares, squares), 0.0, 1.0);
#ifdef SKINNED
    share *= step(0.0, window.x);
#endif
#ifndef FAST
    share *= clamp((windowOpenings[int(clamp(window.x, 0.0, windowRow.x - 1.0))] - at.y) * 8.0, 0.0, 1.0);
#endif
    return windowSun * share;
}
#endif

uniform mat4 sunMatrix;
uniform sampler2DShadow shadowMap;
uniform vec2 shadowShare;       // how much of the map is in use
uniform vec2 shadowBias;        // metres along the normal, share of the map's depth

// How much sun arrives. The card blends four comparisons, so that a shadow's border moves without steps.
float sunlight(vec3 place, vec3 n)
{
    vec3 s = (sunMatrix * vec4(place + n * shadowBias.x, 1.0)).xyz * 0.5 + 0.5;
    float depth = min(s.z, 1.0) - shadowBias.y;
    float lit = smoothstep(0.0, 1.0, texture(shadowMap, vec3(s.xy * shadowShare, depth)));
    float beyond = smoothstep(0.48, 0.499, max(abs(s.x - 0.5), abs(s.y - 0.5)));
#ifdef OUTDOORS
    return mix(lit, 1.0, beyond);
#else
    return lit * (1.0 - beyond) * step(abs(s.z - 0.5), 0.5);
#endif
}

#ifdef LAMPS
uniform vec4 lampPlaces[4];     // where, and one over the range
uniform vec3 lampColors[4];

vec3 lamplight(vec3 place, vec3 n)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; i++) {
        vec3 way = lampPlaces[i].xyz - place;
        float metres = length(way) + 1e-4, left = max(1.0 - metres * lampPlaces[i].w, 0.0);
        sum += lampColors[i] * left * left * max(dot(n, way) / metres * 0.75 + 0.25, 0.0);
    }
    return sum;
}
#else
vec3 lamplight(vec3 place, vec3 n) { return vec3(0.0); }
#endif
