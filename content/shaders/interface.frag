// Boxes are cut out by their distance field, so one shader draws every shape, crisp at any size.
// TEXTURED adds pictures; DETAILED adds letters, and boxes of which only a part of a turn is drawn.
const int Box = 0, Image = 1, Glyph = 2;
const float Turn = 6.2831853;

in vec2 place;
in vec2 uv;
in vec4 color;
in vec2 local;
flat in vec2 halfSize;
flat in vec4 shape; // radius, soft edge, thickness, sweep
flat in int filling;

uniform sampler2D glyphs;
uniform sampler2D image;
uniform vec4 clipBox; // middle, half size
uniform float clipRadius;

out vec4 result;

float distanceToBox(vec2 point, vec2 reach, float radius)
{
    vec2 beyond = abs(point) - reach + radius;
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
}

float boxCover()
{
    float outside = distanceToBox(local, halfSize, shape.x);
    if (shape.z > 0.0) outside = max(outside, -outside - shape.z);
    float cover = smoothstep(0.0, 1.0, 0.5 - outside / max(shape.y, 1e-4));
#ifdef DETAILED
    if (shape.w < 1.0 && local != vec2(0.0))
    {
        float turned = fract(atan(local.x, -local.y) / Turn);
        cover *= clamp((shape.w - turned) * Turn * length(local) + 0.5, 0.0, 1.0);
    }
#endif
    return cover;
}

void main()
{
    result = color;
#ifdef TEXTURED
    // Read outside the branch: inside one, a card need not know how large the picture appears.
    vec4 shown = texture(image, uv);
    if (filling == Image) result *= shown;
#endif
#ifdef DETAILED
    if (filling == Glyph) result.a *= textureLod(glyphs, uv, 0.0).r;
#endif
    if (filling <= Image) result.a *= boxCover();
    result.a *= clamp(0.5 - distanceToBox(place - clipBox.xy, clipBox.zw, clipRadius), 0.0, 1.0);
}
