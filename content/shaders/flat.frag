// One colour for the whole copy: the mask of an outline. For the shadow map only the depth counts.
flat in vec4 tint;
out vec4 pixel;

void main() { pixel = tint; }
