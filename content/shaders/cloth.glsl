// Patterns on clothes, in metres around and along the body.
uniform vec4 pattern;           // kind, size, share, height
uniform vec3 patternColor;

// Like smoothstep, from 1 before an edge to 0 after it.
float before(float edge, float soft, float value) { return 1.0 - smoothstep(edge - soft, edge + soft, value); }

// The share of the second colour.
float patternAt(vec2 at, vec3 restPlace, vec3 towardsEye)
{
    int kind = int(pattern.x + 0.5);
    float size = pattern.y, share = pattern.z;
    vec2 soft = fwidth(at) / size * 1.2 + 0.004, wave = abs(fract(at / size) - 0.5) * 2.0;
    if (kind == 1)                                          // stripes
        return before(share, soft.y, wave.y);
    if (kind == 2)                                          // checks
        return max(before(share, soft.y, wave.y), before(share, soft.x, wave.x) * 0.8);
    if (kind == 3) {                                        // dots, every second row between those of the others
        float away = min(length(wave), length(1.0 - wave)) * 0.5;
        return before(share * 0.68, (soft.x + soft.y) * 0.3, away) * step(pattern.w, restPlace.y);
    }
    float y = (at.y - pattern.w) / size;
    if (kind == 4) {                                        // a knitted border
        float zigzag = abs(fract(at.x / size * 2.0) - 0.5);
        return max(before(share, soft.y * 2.0, abs(y - zigzag * 0.8 + 0.2)), before(0.07, soft.y, abs(abs(y) - 0.75)));
    }
    if (kind == 5)                                          // two broad bands
        return before(share, soft.y, abs(abs(y) - 1.0));
    vec2 cell = floor(at / size);                           // sequins that flash as the eye moves
    share *= before(0.9, soft.y * 2.0, length(wave));
    return pow(random(cell + floor(dot(towardsEye, vec3(31.0, 17.0, 23.0)) + random(cell.yx) * 8.0)), 6.0) * share;
}
