// The light that comes from all around. Who includes this has it in ambient[]: from above, below, the sides, the
// front, the back.
uniform vec3 sunSide;           // what faces +x gets more of, and what faces -x less
uniform vec4 sideWindows;       // their light, and the share of all light that is lost on the way to the floor

vec3 ambientFrom(vec3 n)
{
    vec3 k = n * n;
    return k.x * (ambient[2] + n.x * sunSide) + k.y * (n.y > 0.0 ? ambient[0] : ambient[1]) + k.z * (n.z > 0.0 ? ambient[3] : ambient[4]);
}

// The nearer row of windows lights what faces it: an edge of daylight on whoever is seen from the aisle.
vec3 fromSideWindows(vec3 place, vec3 n)
{
    float side = clamp(place.x * 0.8, -1.0, 1.0);
    return sideWindows.rgb * max(n.x * side + abs(side) * (0.22 + 0.25 * n.z), 0.0);
}

// Seats and legs keep the light from the floor.
float aboveFloor(vec3 place) { return 1.0 - sideWindows.a * clamp(1.35 - place.y * 1.25, 0.0, 1.0); }

// What reaches a surface.
vec3 fromAround(vec3 place, vec3 n)
{
#ifdef BAKED
    return ambientFrom(n);      // its map knows the windows
#else
    return ambientFrom(n) + fromSideWindows(place, n);
#endif
}
