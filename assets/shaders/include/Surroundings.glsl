// What polished things around a tank reflect.
@include World.glsl

// The room in a direction. Each level is half as sharp as the one before.
vec3 InRoom(vec3 point, vec3 direction, float level) {
    // The probe stands in the tank's centre, so the place on the walls counts, not the direction.
    vec3 toWalls = (mix(roomMin.xyz, roomMax.xyz, step(0.0, direction)) - point) / direction;
    float way = max(min(toWalls.x, min(toWalls.y, toWalls.z)), 0.0);
    return textureLod(roomProbe, point + direction * way, level).rgb;
}

// The surroundings of a point in a direction. `painted` stands in where there is no room; its u is the bearing and its v the height.
vec3 Surroundings(sampler2D painted, vec3 point, vec3 direction, float level) {
    if (roomMax.x > roomMin.x) return InRoom(point, direction, level);
    float bearing = atan(abs(direction.x) + 1e-5, direction.z) / 3.14159;
    return textureLod(painted, vec2(bearing, 0.5 + 0.5 * direction.y), level).rgb;
}
