// The mask of an outline: one colour for the whole copy, darker or black where something stands before it.
flat in vec4 tint;
out vec4 pixel;

uniform sampler2D sceneDepth;   // as large as the mask

void main()
{
    // One minus a depth is about one over the distance, so this allows for three parts in a hundred of it.
    float nearest = 1.0 - texelFetch(sceneDepth, ivec2(gl_FragCoord.xy), 0).r;
    float strength = 1.0 - gl_FragCoord.z >= nearest * 0.97 ? 1.0 : 0.4 * tint.a;
    pixel = vec4(tint.rgb / max(max(tint.r, tint.g), max(tint.b, 1e-3)) * strength, 1.0);
}
