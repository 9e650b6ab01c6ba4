// The fields of InterfaceVertex, in order.
layout(location = 0) in vec4 placeAndUv;
layout(location = 1) in vec4 cornerColor;
layout(location = 2) in vec4 cornerBox;
layout(location = 3) in vec4 cornerShape;
layout(location = 4) in float cornerFilling;

uniform mat4 toScreen;

out vec2 place;
out vec2 uv;
out vec4 color;
out vec2 local;
flat out vec2 halfSize;
flat out vec4 shape;
flat out int filling;

void main()
{
    place = placeAndUv.xy;
    uv = placeAndUv.zw;
    color = cornerColor;
    local = cornerBox.xy;
    halfSize = cornerBox.zw;
    shape = cornerShape;
    filling = int(cornerFilling);
    gl_Position = toScreen * vec4(place, 0.0, 1.0);
}
