// How much of its surroundings a pixel cannot see. Each of four by four pixels asks in other directions, and
// soften.frag takes their mean. Red is the shade; green and blue hold the distance, so that it can tell edges.
out vec4 pixel;

uniform sampler2D picture;      // the scene's depth, twice as large as the target
uniform vec4 lens;              // half the width and height at one metre; nearest and furthest distance

const int WAYS = 10;
const float REACH = 0.30, GOLDEN_ANGLE = 2.39996, STRENGTH = 3.6;

// In the eye's space.
vec3 placeAt(ivec2 texel)
{
    ivec2 size = textureSize(picture, 0);
    texel = clamp(texel, ivec2(0), size - 1);
    float ahead = lens.z * lens.w / (lens.w - texelFetch(picture, texel, 0).r * (lens.w - lens.z));
    return vec3(((vec2(texel) + 0.5) / vec2(size) * 2.0 - 1.0) * lens.xy, 1.0) * ahead;
}

// Towards the nearer of two neighbours: the other one may lie beyond an edge.
vec3 along(ivec2 texel, ivec2 way, vec3 here)
{
    vec3 onwards = placeAt(texel + way) - here, back = here - placeAt(texel - way);
    return abs(onwards.z) < abs(back.z) ? onwards : back;
}

void main()
{
    ivec2 cell = ivec2(gl_FragCoord.xy), texel = clamp(cell * 2, ivec2(1), textureSize(picture, 0) - 2);
    vec3 here = placeAt(texel);
    vec3 n = normalize(cross(along(texel, ivec2(0, 1), here), along(texel, ivec2(1, 0), here)));
    float turn = float((cell.x & 3) * 4 + (cell.y & 3));
    float texels = min(REACH / (here.z * lens.y), 0.5) * 0.5 * float(textureSize(picture, 0).y), shade = 0.0;
    for (int i = 0; i < WAYS; i++) {
        float number = float(i) * 16.0 + turn, share = (number + 8.0) / (float(WAYS) * 16.0 + 8.0);
        vec2 away = vec2(cos(number * GOLDEN_ANGLE), sin(number * GOLDEN_ANGLE)) * share * sqrt(share) * texels;
        vec3 way = placeAt(texel + ivec2(away)) - here;
        float metres = length(way) + 0.002 * here.z;
        // Most light comes from above, so what stands there takes more of it.
        shade += max(dot(n, way) / metres - 0.2, 0.0) * (1.0 + 0.6 * way.y / metres)
            * (1.0 - smoothstep(REACH * 0.4, REACH * 1.3, metres));
    }
    shade *= STRENGTH / float(WAYS) * (1.0 - smoothstep(9.0, 16.0, here.z));
    float level = clamp(log2(here.z) / 10.0 + 0.4, 0.0, 1.0) * 255.0;
    pixel = vec4(shade, floor(level) / 255.0, fract(level), 1.0);
}
