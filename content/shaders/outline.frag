// Widens a mask into a line with a faint glow around it. Laid over the finished picture near the mask's border only:
// what is outlined keeps its own colours, as a film of green would turn skin ashen. Where something stands before it,
// the line ends.
in vec2 uv;
out vec4 pixel;

uniform sampler2D picture;      // the outlined things in their colours, on nothing; darker means fainter, black hidden
uniform sampler2D edges;        // from edges.frag; blending four cells looks half a cell far
uniform sampler2D sceneDepth;
uniform float heldDepths;       // up to which depth lies what the player holds: no line crosses it
uniform vec2 toEdges;           // its cells may reach beyond the picture
uniform vec2 width;             // of the line, as a share of the picture

const int WAYS = 12;

void main()
{
    vec4 near = textureLod(edges, uv * toEdges, 0.0);
    if (near.r * near.g == 0.0 || textureLod(sceneDepth, uv, 0.0).r < heldDepths) discard;
    vec4 inside = textureLod(picture, uv, 0.0), line = vec4(0.0), glow = vec4(0.0);
    for (int i = 0; i < WAYS; i++) {
        float angle = 6.28318 * float(i) / float(WAYS);
        vec2 away = vec2(cos(angle), sin(angle)) * width;
        line += textureLod(picture, uv + away, 0.0);
        glow += textureLod(picture, uv + away * (i % 2 == 0 ? 1.8 : 2.7), 0.0);
    }
    vec4 sum = inside + line + glow;
    float around = max(smoothstep(0.0, 1.6, line.a), glow.a / float(WAYS) * 0.7);
    vec3 color = sum.rgb / max(sum.a, 1e-3);
    float strength = max(max(color.r, color.g), max(color.b, 1e-3));
    // Where next to nothing shows of somebody behind a seat, a line would be a stray scrap.
    float shown = smoothstep(0.1, 0.35, (near.b + 0.002) / (near.a + 0.002));
    pixel = vec4(color / strength * 0.95, around * (1.0 - inside.a) * strength * shown);
}
