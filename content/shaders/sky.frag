// The sky, in the colours of the screen: a gradient, the sun and clouds overhead; with SEA, clouds on the horizon, and
// others and land below it.
#include "common.glsl"

in vec3 sight;
flat in vec3 zenith, middle, horizon, sunGlow, cloud, cloudShade;
flat in vec3 sunDirection;
out vec4 pixel;

uniform vec2 cloudOffset;
uniform float cover;
uniform float mist;             // how much of it lies over the land
uniform float lift;             // of the horizon abeam
uniform sampler2D cloudNoise;   // soft noise; height of cloud tops and its two slopes

vec3 air(vec3 d)
{
    vec3 color = mix(middle, horizon, exp(-max(d.y, 0.0) * 11.0));
    color = mix(color, zenith, smoothstep(0.08, 0.8, d.y));
    float away = 1.0 - dot(d, sunDirection);
    color = mix(color, sunGlow, 0.8 / (1.0 + away * 24.0) * smoothstep(-0.02, 0.10, d.y));
    return mix(color, vec3(1.0, 0.99, 0.95), 1.0 / (1.0 + away * away * 2.0e6) * step(0.0, d.y));
}

#ifdef SEA
// Clouds that stand on the horizon, white where the light from above falls on them. Not far above the eye they end, so
// they fill only windows that one looks down at, where the horizon is lifted.
vec4 heaps(vec3 d, float aboveEye)
{
    float aside = d.z / (abs(d.x) + abs(d.z));      // as good as the angle
    vec2 at = vec2(d.x > 0.0 ? 1.0 - aside : 3.0 + aside, d.y * 1.1) * 1.25;
    vec4 top = textureLod(cloudNoise, at + cloudOffset.yx * 0.15, 0.0);
    float thick = top.g - 0.47 - d.y * 0.40 - max(aboveEye, 0.0) * 4.0;
    float light = smoothstep(-0.25, 0.35, 0.5 - top.a + thick * 0.8);
    return vec4(mix(cloudShade, cloud, light), smoothstep(0.0, 0.03, thick));
}
#else
// A sheet of clouds that is lit where it thins out towards the sun.
vec4 overhead(vec3 d)
{
    vec2 at = d.xz / (abs(d.y) + 0.12) * 0.13 + cloudOffset * 0.2;
    float thick = texture(cloudNoise, at).r;
#ifdef FAST
    float slope = 0.0;
#else
    vec2 sunwards = unit(sunDirection * vec3(1.0, 0.0, 1.0)).xz;
    float slope = (thick - texture(cloudNoise, at + sunwards * 0.016).r) * 3.5;
#endif
    return vec4(mix(cloudShade, cloud, smoothstep(0.0, 1.0, slope + 1.4 - thick)),
                smoothstep(0.0, 0.13, thick - 0.78 + cover * 0.6) * smoothstep(0.02, 0.16, d.y) * 0.94);
}
#endif

// Farmland: blocks that are cut in two four times over, each time elsewhere. Some have a road along them. On the hills
// there are hedges and woods.
vec3 farmland(vec2 at, float hills)
{
    vec2 reach = fwidth(at);
    float blur = reach.x + reach.y;             // what is finer than the pixels fades away
    vec2 bend = abs(fract(at.yx * vec2(0.25, 0.21)) * 2.0 - 1.0);
    at += bend * bend * (1.2 - 0.8 * bend);
    float road = abs(fract(at.y / 3.0 + 0.5) - 0.5) * 3.0;
    at.x += floor(at.y) * 0.618;
    vec2 block = floor(at), place = at - block, low = vec2(0.0), high = vec2(1.0);
    float chance = random(block);
    for (int i = 0; i < 4; i++) {
        float cut = mix(low.x, high.x, 0.3 + 0.4 * chance);
        bool beyond = place.x > cut;
        low = vec2(low.y, beyond ? cut : low.x);
        high = vec2(high.y, beyond ? high.x : cut);
        place = place.yx;
        chance = fract(chance * 17.3 + (beyond ? 0.618 : 0.0));
    }
    vec2 inside = min(place - low, high - place);
    vec3 crop = mix(vec3(0.44, 0.54, 0.36), vec3(0.61, 0.62, 0.42), chance * chance);
    crop = mix(crop, vec3(0.34, 0.45, 0.32), smoothstep(0.0, 0.04, hills - 0.56 - chance * 0.4));
    vec3 edge = mix(vec3(0.50, 0.57, 0.38), vec3(0.38, 0.48, 0.33), smoothstep(0.50, 0.60, hills));
    vec3 soil = mix(edge, crop, smoothstep(0.0, 0.03 + blur * 2.0, min(inside.x, inside.y)));
    return mix(soil, vec3(0.67, 0.66, 0.51), smoothstep(0.014 + blur, 0.004, road) * max(1.0 - blur * 8.0, 0.0));
}

// What the gaps between the clouds show: a coast with its fields, and lit towns after dark.
vec3 land(vec2 run, float detail)
{
    vec2 at = cloudOffset * 0.4 + run * 0.05;
    float day = smoothstep(0.2, 0.8, horizon.g), shore = textureLod(cloudNoise, at, detail * 0.5).r;
    float inland = smoothstep(0.465, 0.49, shore);
    vec2 field = at * mat2(0.8, 0.6, -0.6, 0.8) * 110.0;
    vec3 soil = farmland(field * 0.27, shore);
    vec3 water = mix(vec3(0.16, 0.40, 0.50), vec3(0.40, 0.66, 0.66), smoothstep(0.41, 0.47, shore));
    vec2 street = field * 10.0;
    float lamp = step(0.70, random(floor(street))) * smoothstep(0.5, 0.2, length(fract(street) - 0.5));
    float lit = smoothstep(0.49, 0.56, shore) * smoothstep(0.25, 0.6, random(floor(field * 1.6)));
    vec3 town = vec3(1.5, 1.1, 0.6) * lit * mix(lamp, 0.10, clamp(detail * 0.4 - 0.6, 0.0, 1.0));
    return mix(mix(water, soil, inland) * mix(0.16, 1.0, day) + town * (1.0 - day), horizon, mist + detail * 0.1 * day);
}

// Walks down a ray until it is inside the heaped tops, so that near clouds hide far ones.
vec4 sea(vec3 d)
{
    const float ABOVE = 0.05, DEPTH = 0.055;
#ifdef FAST
    const int STEPS = 3;
#else
    const int STEPS = 14;
#endif
    vec2 run = d.xz / (max(-d.y, 0.0) + 0.035);
    float detail = log2(max(dot(run, run) * 0.12, 1.0)) * 0.5, level = 0.85, gap = 0.3, found = 0.1;
    for (int i = 0; i < STEPS; i++) {
        float next = 0.85 - 0.75 * float(i + 1) / float(STEPS);
        float nextGap = next - textureLod(cloudNoise, cloudOffset + run * (ABOVE + DEPTH * (1.0 - next)), detail).g;
        if (nextGap < 0.0 && gap >= 0.0) found = max(found, mix(level, next, gap / (gap - nextGap)));
        level = next;
        gap = nextGap;
    }
    vec4 top = textureLod(cloudNoise, cloudOffset + run * (ABOVE + DEPTH * (1.0 - found)), detail * 0.7);
    vec3 n = normalize(vec3(0.5 - top.b, 0.42, 0.5 - top.a));
    float light = (dot(n, sunDirection) - sunDirection.y) * 0.75 + top.g * 1.75 - 0.68;
    vec3 color = mix(cloudShade, cloud, smoothstep(-0.1, 1.0, light));
    float closed = textureLod(cloudNoise, cloudOffset * 0.7 + run * 0.011, 0.0).r;
    color = mix(land(run, detail), color, smoothstep(-0.06, 0.10, (closed - 0.54) * 1.6 + top.g - 0.50));
    return vec4(color, 1.0 - exp(min(d.y, 0.0) * 16.0));
}

void main()
{
    vec3 d = normalize(sight);
#ifdef SEA
    float aboveEye = d.y;
    d = normalize(d + vec3(0.0, lift * d.x * d.x, 0.0));
    vec4 above = heaps(d, aboveEye);
#else
    vec4 above = overhead(d);
#endif
    vec3 color = mix(air(d), above.rgb, above.a);
#ifdef SEA
    vec4 below = sea(d);
    color = mix(color, below.rgb, below.a);
#endif
    pixel = vec4(color + grain(gl_FragCoord.xy), 1.0);
}
