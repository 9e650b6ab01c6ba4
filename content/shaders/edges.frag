// A coarse map of an outline's mask: red where a cell holds anything, green where it holds any gap.
out vec4 pixel;

uniform sampler2D picture;
uniform vec2 texel;
uniform float cell;             // texels of the mask along a cell's side; even

void main()
{
    vec2 corner = floor(gl_FragCoord.xy) * cell;
    float most = 0.0, least = 1.0;
    for (float y = 1.0; y < cell; y += 2.0) {
        for (float x = 1.0; x < cell; x += 2.0) {
            float covered = textureLod(picture, (corner + vec2(x, y)) * texel, 0.0).a;   // four texels at once
            most = max(most, covered);
            least = min(least, covered);
        }
    }
    pixel = vec4(step(0.1, most), step(least, 0.9), 0.0, 1.0);
}
