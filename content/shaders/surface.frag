// Lights a surface. Every define adds or spares work, so that each mesh pays only for what it has:
// SKINNED, PATTERNED, BAKED, TEXTURED, CLEAR, UNLIT, MIRROR, OUTDOORS, LAMPS, SUNLIT, WINDOWSUN, and FAST for weak
// machines.
flat in vec3 ambient[5];
#include "common.glsl"
#include "light.glsl"
#ifdef PATTERNED
#include "cloth.glsl"
#endif

in vec3 normal;
in vec3 place;
in vec4 surface;
in vec3 glossAndCoordinates;
flat in vec2 finishAndGlow;
flat in vec4 tint;
#ifdef SKINNED
in vec3 restPlace;
#endif
#ifdef FAST
in vec3 around;
#endif
#ifdef WINDOWSUN
in vec2 window;
#endif
out vec4 pixel;

uniform vec3 eye;
uniform vec3 glowColor;         // multiplies all that glows
uniform vec3 rimColor;
uniform vec4 haze;              // colour on the screen, and one over the visibility

uniform sampler2D lightMap;     // openness, share of the windows, share of the lamps
uniform vec3 windowLight;
uniform vec3 ceilingLight;

uniform sampler2D picture;
uniform vec4 pictureFrame;      // tiling, offset
uniform vec4 gradientWay;       // direction, where it begins and ends
uniform vec4 gradientColor;     // with its strength
uniform vec2 resolution;
uniform sampler2D cloudNoise;

const int PLAIN = 0, SKIN = 1, HAIR = 2, EYE = 3, PATTERN = 4, GLOWING = 5, METAL = 6, CARPET = 7, GLASS = 8;

#if defined(SKINNED) && !defined(FAST)
// From -1 to 1, and 0 where it would be finer than the pixels.
float zigzag(float phase, float perPixel)
{
    return (abs(fract(phase) - 0.5) * 4.0 - 1.0) * clamp(1.5 - perPixel * 4.0, 0.0, 1.0);
}

float strandsAt(float phase)
{
    float perPixel = fwidth(phase);
    return zigzag(phase * 0.13, perPixel * 0.13) * 0.5 + zigzag(phase * 0.37, perPixel * 0.37) * 0.6;
}

float weave()
{
    vec2 threads = vec2(restPlace.x + restPlace.z * 0.6, restPlace.y) * 170.0;
    float perPixel = fwidth(threads.y) + fwidth(threads.x) * 0.5;
    return zigzag(threads.x, perPixel) * zigzag(threads.y, 0.0) * step(glossAndCoordinates.x, 0.19);
}
#endif

vec4 colorOf(int finish, vec2 at, vec3 v)
{
    vec4 color = vec4(surface.rgb, finish == GLASS ? surface.a : 1.0) * tint;
#ifdef TEXTURED
    float along = smoothstep(gradientWay.z, gradientWay.w, dot(at - 0.5, gradientWay.xy) + 0.5);
    color.rgb = mix(color.rgb, surface.rgb * gradientColor.rgb, min(along * gradientColor.a, 1.0));
    vec4 texel = texture(picture, at * pictureFrame.xy + pictureFrame.zw);
    color *= vec4(pow(texel.rgb, vec3(2.2)), texel.a);
#endif
#ifdef PATTERNED
    float share = patternAt(at, restPlace, v);
    if (finish == PATTERN) color.rgb = mix(color.rgb, patternColor * tint.rgb, clamp(share, 0.0, 1.0));
#endif
#if defined(SKINNED) && !defined(FAST)
    float strands = strandsAt(at.x), threads = weave();   // within a branch, fwidth would be undefined
    if (finish == HAIR) color.rgb *= 1.0 + (0.09 + 0.16 * color.g) * strands;
    if (finish == PATTERN || finish == PLAIN) color.rgb *= 1.0 + 0.07 * threads;
#elif defined(BAKED) && !defined(FAST)
    vec2 tuft = place.xz * 210.0;
    float pile = (random(floor(tuft)) - 0.5) * 0.55 * clamp(1.4 - fwidth(tuft.x) - fwidth(tuft.y), 0.0, 1.0);
    if (finish == CARPET) color.rgb *= 1.0 + pile;
#elif defined(OUTDOORS) && !defined(UNLIT) && !defined(FAST)
    // Matt, level ground is mottled at three sizes: without it, nothing tells the eye how fast it passes.
    float mottle = texture(cloudNoise, place.xz * 0.0023).r * 0.9
        + texture(cloudNoise, place.xz * vec2(0.05, 0.011)).r * 0.55
        + texture(cloudNoise, place.xz * 0.43).r * 0.25;
    float clouds = smoothstep(0.42, 0.56, texture(cloudNoise, place.xz * 0.0008 + 0.35).r);
    if (glossAndCoordinates.x < 0.12 && normal.y > 0.95 * length(normal))
        color.rgb *= (0.15 + mottle) * mix(vec3(1.0), vec3(0.56, 0.62, 0.74), clouds);
#endif
    return color;
}

// Adds what a surface reflects to the light that it scatters.
vec3 withReflections(vec3 scattered, vec3 color, int finish, vec3 n, vec3 v, vec3 sun, float openness)
{
    float gloss = glossAndCoordinates.x, metal = finish == METAL ? 1.0 : 0.0;
    float edge = 1.0 - max(dot(n, v), 0.0), grazing = edge * edge * edge * edge * edge;

    vec3 straight = mix(vec3(0.04 + 0.09 * gloss * gloss * gloss), color, metal);
    vec3 room = reflectedRoom(reflect(-v, n), gloss) * mix(0.35, 1.0, openness)
        * (finish == EYE && gloss > 0.94 ? 0.16 : 1.0);
    if (finish == SKIN) room *= vec3(1.0, 0.72, 0.58);
    vec3 result = scattered * (1.0 - metal * 0.9)
        + room * mix(straight, max(vec3(gloss), straight), grazing) * (gloss * gloss * 1.3 + metal * 0.9);

    float sharp = finish == HAIR ? 14.0 : exp2(2.5 + gloss * 8.5);
    // As good as a power, at half the cost where no card does powers.
    float spot = exp2(1.4427 * sharp * (min(dot(n, unit(v + sunDirection)), 1.0) - 1.0))
        * (finish == HAIR ? 0.06 : (sharp + 8.0) / 500.0);
    result += sun * spot * gloss * max(dot(n, sunDirection), 0.0) * mix(vec3(1.0), color * 6.0, metal);
#ifdef OUTDOORS
    // The sun draws a warm line along the edge that it shines past.
    result += sun * vec3(0.55, 0.42, 0.27) * smoothstep(0.3, 0.5, gloss) * grazing * clamp(dot(n, sunDirection) + 0.3, 0.0, 1.0);
#endif
#ifndef BAKED
    // Edges catch the light of the nearer windows and of the sun. They are thin: wide ones lie on hair and dark cloth
    // like dust.
    vec3 daylight = sideWindows.rgb * max(n.x * clamp(place.x * 1.5, -1.0, 1.0), 0.0)
        + softSun * max(dot(n, sunDirection), 0.0);
    float square = edge * edge;
    result += (rimColor * (n.y * 0.35 + 0.65) * edge + daylight * 1.5) * square * square * openness
        * mix(color, vec3(1.0), finish == SKIN ? 0.06 : 0.25); // A forearm held towards the eye is all edge.
#ifdef SKINNED
    // The down of wool and cotton makes them softer there.
    if (finish == PLAIN || finish == PATTERN) result += scattered * square * smoothstep(0.3, 0.1, gloss) * 0.7;
#endif
#endif
    return result;
}

// A soft lamp above the eye. Its sheen is as strong on every face, so it is what models a dark one; and it takes the
// hue of skin or hair, where white would turn them grey.
vec3 portraitLight(vec3 color, int finish, vec3 n, vec3 v)
{
    float facing = max(dot(n, unit(v + sunDirection * 0.35 + vec3(0.0, 0.3, 0.0))), 0.0);
    float broad = facing * facing * facing * facing, narrow = broad * broad * broad * broad;
    vec3 hue = mix(color / max(color.r, max(color.b, 0.004)), vec3(1.0), finish == SKIN ? 0.10 : 0.30);
#ifdef FAST
    const float ON_HAIR = 0.33;     // without its ring of shine, black hair would be one black shape
#else
    const float ON_HAIR = 0.014;
#endif
    float sheen = finish == SKIN ? 0.035 * broad + 0.085 * narrow
        : glossAndCoordinates.x * (ON_HAIR * (1.0 - 0.8 * color.g) * broad + 0.08 * narrow * narrow);
    return (ambient[3] + softSun * 0.25) * hue * sheen;
}

#if defined(SKINNED) && !defined(FAST)
// Hair that falls from the crown shines in a ring round the head, which its locks break up.
vec3 ringOfShine(vec3 color, float phase, vec3 n, vec3 v)
{
    vec3 fall = unit(vec3(0.0, 1.0, 0.0) - n * n.y), between = unit(v + vec3(0.0, 1.1, 0.0));
    float lock = sin(phase * 0.30) * 0.6 + sin(phase * 0.83 + 1.0) * 0.4;
    float along = dot(unit(fall + n * (0.10 * lock - 0.12)), between);
    vec3 hue = mix(color / max(color.r, max(color.b, 0.004)), vec3(1.0), 0.25);
    float strength = (0.40 - 0.32 * color.g) * (0.75 + 0.25 * lock) * max(dot(n, v), 0.0);     // white hair is bright enough
    return ambient[3] * hue * strength * exp2(-35.0 * along * along);
}
#endif

vec3 lit(vec3 color, int finish, vec2 at, vec3 n, vec3 v)
{
    float openness = finish == GLASS ? 1.0 : surface.a;
#ifndef FAST
    vec3 around = fromAround(place, n);
#endif
#ifdef BAKED
    vec3 baked = textureLod(lightMap, at, 0.0).rgb;
    openness *= baked.r;
    vec3 light = 4.0 * (windowLight * baked.g * baked.g + ceilingLight * baked.b * baked.b) * mix(0.72, 1.0, baked.r)
        + around * mix(0.2, 0.27, openness) + 3.0 * n.x * baked.g * sunSide;
    // Where walls meet, the shadow map is too coarse to keep the sun out; the baked light knows better.
    float reach = 0.6 * smoothstep(0.03, 0.22, baked.g) * smoothstep(0.35, 0.85, baked.r);
#else
    float height = aboveFloor(place), reach = mix(1.0, openness, 0.45) * height;
    vec3 light = around * mix(openness, 1.0, 0.06) * height;
#endif
    light += lamplight(place, n) * openness;

#ifdef OUTDOORS
    vec3 sun = sunColor * sunlight(place, n) * reach;
#else
    vec3 sun = softSun * reach * openness;
#ifdef SUNLIT
    // Coarser twins cast the shadows. Asked a little way towards the sun, a surface is not blotched by its own.
    vec3 direct = sunColor * sunlight(place + sunDirection * 0.07, n) * reach;
    sun += direct * smoothstep(-0.1, 0.55, dot(n, sunDirection));  // grazing light would stretch the map's steps
#endif
#endif
    float facing = dot(n, sunDirection);
#ifdef SKINNED
    // Light goes a little way round hair, and far round skin, where it fades so gently that no border crosses a face.
    vec2 turn = finish == SKIN ? vec2(0.56, 0.33) : finish == HAIR ? vec2(0.74, 0.19) : vec2(0.926, 0.074);
    facing = max(facing * turn.x + turn.y, 0.0);
    if (finish == SKIN) {
        facing *= facing;
        // Pale skin would reach the film's shoulder, and lose both its hue and its form there; dark skin its drawing
        // in the toe.
        color *= vec3(1.16, 1.40, 1.90) - color.g * vec3(1.06, 1.74, 2.68);
        light *= vec3(2.30, 1.77, 1.20);                    // blood warms the shade, which would be grey
    }
    if (finish == HAIR) {
        light *= 1.0 + color.g * vec3(1.15, 0.75, 0.25);    // white hair lets light through: shade would turn it lilac
        color *= 1.0 - 0.5 * color.g;                       // and keeps its locks in the sun
    }
    // White cloth keeps its folds in the same way, and would be bluish in the shade.
    if (finish == PLAIN || finish == PATTERN) color *= 1.0 - vec3(0.26, 0.3, 0.4) * color.g;
#else
    facing = max(facing, 0.0);
#endif
    vec3 fromSun = sun;
#ifdef WINDOWSUN
    vec3 pools = poolsOfSun(window);
#ifdef SKINNED
    // Half in the sun, a face is still one face and a pullover one pullover. Dark cloth would glow as pink as bare skin.
    pools *= finish == SKIN ? vec3(0.22) : vec3(0.30, 0.40, 0.48) * (0.42 + 0.6 * color.g);
#elif !defined(FAST)
    pools *= smoothstep(1.74, 1.66, abs(place.x));      // on the wall beyond, they would be taken for panes of plastic
#endif
    fromSun += pools;
#endif
    vec3 result = color * (light + facing * fromSun);
#ifdef SKINNED
    if (finish == SKIN || finish == HAIR) result += portraitLight(color, finish, n, v) * openness;
#ifndef FAST
    if (finish == HAIR) result += ringOfShine(color, at.x, n, v) * openness;
#endif
#endif
#ifndef FAST
    result = withReflections(result, color, finish, n, v, sun, openness);
#endif
    return finish == GLOWING ? color : result + color * finishAndGlow.y;
}

void main()
{
#ifdef MIRROR
    pixel = vec4(texture(picture, gl_FragCoord.xy / resolution).rgb * vec3(0.95, 0.97, 0.97) + 0.015, 1.0);
#else
    int finish = int(finishAndGlow.x + 0.5);
    vec3 v = normalize(eye - place);
    vec4 color = colorOf(finish, glossAndCoordinates.yz, v);
#ifdef UNLIT
#ifdef OUTDOORS
    vec3 ownGlow = glowColor;
#ifdef TEXTURED
    // Nothing in a painted city is as yellow as its lit windows, and these stay as bright in the dark.
    ownGlow = max(ownGlow, smoothstep(0.35, 0.6, color.r - color.b));
#endif
    color.rgb *= ownGlow;
    // Modelled clouds thin out towards their edges.
    if (finish == GLOWING) color.a *= smoothstep(0.1, 0.85, dot(unit(normal), v));
#else
    // So does a beam of light.
    if (finish == GLASS) color.a *= smoothstep(0.45, 1.1, abs(dot(unit(normal), v)));
#endif
    pixel = vec4(display(color.rgb * (1.0 + finishAndGlow.y)), color.a);
#else
    vec3 n = unit(normal);
    pixel = vec4(display(film(lit(color.rgb, finish, glossAndCoordinates.yz, n, v))), color.a);
#ifdef CLEAR
    float edge = 1.0 - abs(dot(n, v));
    if (finish == GLASS) {
        // Two bright windows stand in every glass, upright on whatever side is seen.
        float across = dot(n, unit(vec3(v.z, 0.0, -v.x)));
        float glint = 0.75 * smoothstep(0.11, 0.05, abs(across + 0.58)) + 0.45 * smoothstep(0.06, 0.02, abs(across - 0.66));
        pixel.a = mix(color.a, tint.a * 0.8, edge * edge * edge * edge);
        pixel = mix(pixel, vec4(1.0, 1.0, 1.0, tint.a), glint * (1.0 - n.y * n.y));
    }
#endif
#endif
#ifdef OUTDOORS
    float far = distance(eye, place) * haze.a;
    pixel.rgb = mix(haze.rgb, pixel.rgb, exp(-far * (0.9 + far)));
#endif
#ifndef FAST
    pixel.rgb += grain(gl_FragCoord.xy);
#endif
#endif
}
