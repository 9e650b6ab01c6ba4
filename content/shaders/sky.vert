// One triangle that covers the whole target, at the furthest depth. What is the same all over the picture is handed on,
// as each pixel would take longer to look it up.
uniform vec3 ahead, right, up;  // to the middle and the edges of the picture
uniform vec3 skyColors[6];
uniform vec3 sun;

out vec3 sight;
flat out vec3 zenith, middle, horizon, sunGlow, cloud, cloudShade;
flat out vec3 sunDirection;

void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    gl_Position = vec4(corner, 1.0, 1.0);
    sight = ahead + right * corner.x + up * corner.y;
    zenith = skyColors[0];
    middle = skyColors[1];
    horizon = skyColors[2];
    sunGlow = skyColors[3];
    cloud = skyColors[4];
    cloudShade = skyColors[5];
    sunDirection = sun;
}
