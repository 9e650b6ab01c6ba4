// What several shaders need.

// Light to the power of 1 / 2.2, within one step of colour, at a third of the cost where no card does powers.
vec3 display(vec3 light)
{
    vec3 root = sqrt(max(light, 0.0));      // rounding can leave black a little below zero
    return 0.9711 * root + 0.0866 * sqrt(root) - 0.0577 * light;
}

// Like normalize, but a vector of no length stays a number.
vec3 unit(vec3 v) { return v * inversesqrt(max(dot(v, v), 1e-30)); }

float random(vec2 p)
{
    vec3 q = fract(p.xyx * 0.1031);
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

// Less than one step of colour, different for each pixel: hides the steps in soft gradients.
float grain(vec2 at) { return (fract(52.98 * fract(dot(at, vec2(0.0671, 0.00584)))) - 0.5) / 255.0; }
