// The sky, in the colours of the screen: a gradient, the sun, clouds overhead and, in flight, a sea of clouds below.
#include "common.glsl"

in vec2 uv;
out vec4 pixel;

uniform vec3 ahead, right, up;  // to the middle and the edges of the picture
uniform vec3 zenith, middle, horizon, sunGlow, cloud, cloudShade;
uniform vec3 sunDirection;
uniform vec2 cloudOffset;
uniform float cover;
uniform float aboveClouds;
uniform sampler2D noise;        // repeats; red is soft, green is billowy

vec3 air(vec3 d)
{
    vec3 color = mix(horizon, middle, sqrt(smoothstep(0.0, 0.42, d.y)));
    color = mix(color, zenith, smoothstep(0.15, 0.85, d.y));
    float away = 1.0 - dot(d, sunDirection);
    color = mix(color, sunGlow, 0.75 / (1.0 + away * 28.0) * smoothstep(-0.02, 0.10, d.y));
    return mix(color, vec3(1.0, 0.99, 0.95), 1.0 / (1.0 + away * away * 2.0e6) * step(0.0, d.y));
}

void main()
{
    vec3 d = normalize(ahead + right * (uv.x * 2.0 - 1.0) + up * (uv.y * 2.0 - 1.0));
    bool below = d.y < 0.0;
    float height = abs(d.y);

    // One sheet of clouds serves both ways. It is lit where it thins out towards the sun.
    vec2 at = d.xz / (height + 0.07) * (below ? 0.16 : 0.11) + cloudOffset * (below ? 1.0 : 0.2);
    vec2 here = texture(noise, at).rg;
#ifdef FAST
    vec2 slope = here - 0.5;
#else
    vec2 slope = (here - texture(noise, at + normalize(sunDirection.xz) * 0.012).rg) * 3.0;
#endif
    float thick = below ? here.g : here.r;
    float brightness = below ? slope.g + thick * 1.1 - 0.05 : slope.r + 1.35 - thick;
    vec3 clouds = mix(cloudShade, cloud, smoothstep(0.0, 1.0, brightness));

    float amount = below
        ? aboveClouds * smoothstep(0.0, 0.16, height)
        : smoothstep(0.0, 0.16, thick - 0.78 + cover * 0.6) * smoothstep(0.01, 0.16, height) * 0.94;
    pixel = vec4(mix(air(d), clouds, amount) + grain(), 1.0);
}
