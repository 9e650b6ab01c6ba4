// The mean of four by four pixels of shade.frag, leaving out those that lie on another surface.
out vec4 pixel;

uniform sampler2D picture;

// Shade, and a distance in steps of about three parts in a hundred.
vec2 at(ivec2 offset)
{
    ivec2 texel = clamp(ivec2(gl_FragCoord.xy) + offset, ivec2(0), textureSize(picture, 0) - 1);
    vec3 found = texelFetch(picture, texel, 0).rgb;
    return vec2(found.r, found.g * 255.0 + found.b);
}

void main()
{
    float own = at(ivec2(0)).y;
    vec2 sum = vec2(0.0);
    for (int i = 0; i < 16; i++) {
        vec2 other = at(ivec2(i / 4 - 2, i % 4 - 2));
        sum += vec2(other.x, 1.0) * max(1.0 - abs(other.y - own) * 0.6, 0.02);
    }
    pixel = vec4(sum.x / sum.y, 0.0, 0.0, 1.0);
}
