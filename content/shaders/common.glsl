// What several shaders need.

// Rounding can leave black a little below zero, and what pow makes of that differs from card to card.
vec3 display(vec3 light) { return pow(max(light, 0.0), vec3(1.0 / 2.2)); }

// Like normalize, but a vector of no length stays a number.
vec3 unit(vec3 v) { return v * inversesqrt(max(dot(v, v), 1e-30)); }

float random(vec2 p)
{
    vec3 q = fract(p.xyx * 0.1031);
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

// Less than one step of colour, different for each pixel: hides the steps in soft gradients.
float grain() { return (fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5) / 255.0; }
