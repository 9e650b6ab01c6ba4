// Blurs along one direction; the first pass keeps only what is brighter than the threshold.
in vec2 uv;
out vec4 pixel;

uniform sampler2D picture;
uniform vec2 stride;            // from sample to sample
uniform float threshold;

void main()
{
    vec3 sum = vec3(0.0);
    for (int i = -3; i <= 3; i++) {
        vec3 color = textureLod(picture, uv + stride * float(i), 0.0).rgb;
        if (threshold > 0.0) color *= smoothstep(threshold, 1.0, max(color.r, max(color.g, color.b)));
        sum += color * (4.0 - abs(float(i)));
    }
    pixel = vec4(sum / 16.0, 1.0);
}
