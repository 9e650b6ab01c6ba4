// The last pass: smooth edges (SMOOTH), enlargement (ENLARGED), what is out of focus (FOCUS), contact shade
// (SHADE), bloom (BLOOM), contrast, saturation and darker corners.
in vec2 uv;
out vec4 pixel;

uniform sampler2D picture;
uniform sampler2D bloomPicture;
uniform sampler2D shadePicture;
uniform sampler2D softPicture;
uniform vec2 texel;

const float BLOOM_SHARE = 0.34, CONTRAST = 0.28, SATURATION = 1.06;
const vec3 VIGNETTE = vec3(0.19, 0.16, 0.11);   // bluish: grey corners make white walls look dirty
const vec3 BRIGHTNESS = vec3(0.3, 0.6, 0.1);

vec3 at(vec2 offset) { return textureLod(picture, uv + offset * texel, 0.0).rgb; }

// Much quicker than blending four, but only for a picture that is as large as the target.
vec3 neighbour(int x, int y)
{
    ivec2 last = textureSize(picture, 0) - 1;
    return texelFetch(picture, clamp(ivec2(gl_FragCoord.xy) + ivec2(x, y), ivec2(0), last), 0).rgb;
}

// Finds the way an edge runs from the four corners of a pixel, and blurs along it only.
vec3 smoothed()
{
    vec3 own = neighbour(0, 0);
    vec4 around = BRIGHTNESS * mat4x3(neighbour(-1, -1), neighbour(1, -1), neighbour(-1, 1), neighbour(1, 1));
    vec4 corners = (around + dot(own, BRIGHTNESS)) * 0.5;
    vec2 along = vec2(corners.z + corners.w - corners.x - corners.y, corners.x + corners.z - corners.y - corners.w);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.02 + dot(corners, vec4(0.015))), -6.0, 6.0);
    return (own + at(along * -0.4) + at(along * 0.4)) / 3.0;
}

// For a picture that is smaller than the window: blends only where two of its pixels meet within one of the window's,
// and so stays crisp.
vec3 enlarged()
{
    vec2 aside = fract(uv / texel + 0.5) - 0.5;     // from the nearest border between pixels
    return at(clamp(aside * 1.333, -0.5, 0.5) - aside);
}

void main()
{
#ifdef SMOOTH
    vec3 color = smoothed();
#elif defined(ENLARGED)
    vec3 color = enlarged();
#else
    vec3 color = at(vec2(0.0));
#endif
#ifdef FOCUS
    vec4 soft = textureLod(softPicture, uv, 0.0);
    color = color * (1.0 - soft.a) + soft.rgb;
#endif
#ifdef SHADE
    // Light that is caught in a corner takes the colour of its walls, so shade deepens a hue instead of greying it.
    // Strong sun is too bright for it. Flames and spray have no depth, so it is that of what they hide.
    float glare = smoothstep(0.86, 0.98, color.r) * smoothstep(0.3, 0.5, color.r - color.b);
    float uncovered = min(textureLod(picture, uv, 0.0).a * 2.0, 1.0);
    float shade = textureLod(shadePicture, uv, 0.0).r * (1.0 - glare) * uncovered;
    color *= mix(vec3(1.0), 0.26 + 0.36 * color, shade);
#endif
#ifdef BLOOM
    color = 1.0 - (1.0 - color) * (1.0 - textureLod(bloomPicture, uv, 0.0).rgb * BLOOM_SHARE);
#endif
    color = mix(color, color * color * (3.0 - 2.0 * color), CONTRAST);
    color = mix(vec3(dot(color, BRIGHTNESS)), color, SATURATION);
    color *= 1.0 - VIGNETTE * smoothstep(0.25, 0.85, length((uv - 0.5) * vec2(1.15, 1.0)));
    pixel = vec4(color, 1.0);
}
