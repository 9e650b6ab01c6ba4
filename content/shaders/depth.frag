// Hands the scene's depth to the window, for panels that stand in the world.
in vec2 uv;
uniform sampler2D picture;

void main() { gl_FragDepth = textureLod(picture, uv, 0.0).r; }
