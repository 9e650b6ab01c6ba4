// A coarse map of an outline's mask: red where a cell holds anything, green where it holds any gap; how bright a cell
// is, and how full.
out vec4 pixel;

uniform sampler2D picture;
uniform vec2 texel;
uniform float cell;             // texels of the mask along a cell's side; even

void main()
{
    vec2 corner = floor(gl_FragCoord.xy) * cell;
    float most = 0.0, least = 1.0;
    vec2 sum = vec2(0.0);
    for (float y = 1.0; y < cell; y += 2.0) {
        for (float x = 1.0; x < cell; x += 2.0) {
            vec4 four = textureLod(picture, (corner + vec2(x, y)) * texel, 0.0);   // texels at once
            most = max(most, four.a);
            least = min(least, four.a);
            sum += vec2(max(max(four.r, four.g), four.b), four.a);
        }
    }
    pixel = vec4(step(0.1, most), step(least, 0.9), sum * 4.0 / (cell * cell));
}
