// What several shaders need.
vec3 display(vec3 light) { return pow(light, vec3(1.0 / 2.2)); }

float random(vec2 p)
{
    vec3 q = fract(p.xyx * 0.1031);
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

// Less than one step of colour, different for each pixel: hides the steps in soft gradients.
float grain() { return (fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5) / 255.0; }
