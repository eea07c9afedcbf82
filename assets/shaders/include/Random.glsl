// A number from 0 to 1 that looks random and is always the same for the same place.
float Random(vec2 place) {
    vec3 mixed = fract(vec3(place.xyx) * vec3(0.1031, 0.1030, 0.0973));
    mixed += dot(mixed, mixed.yzx + 33.33);
    return fract((mixed.x + mixed.y) * mixed.z);
}
