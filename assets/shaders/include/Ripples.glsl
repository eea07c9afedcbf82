// The ripples of a tank's surface. A place runs from 0 to 1 across the tank, along x and z.
@include World.glsl
uniform sampler2D rippleTexture;

float RippleHeight(vec2 place) {
    float height = textureLod(rippleTexture, place, 0.0).r;
    return 0.22 * height / (1.0 + 0.5 * abs(height));
}

// How steeply the ripples rise along x and z.
vec2 RippleSlope(vec2 place) {
    const float Reach = 0.3;
    vec2 across = Reach / max(waterSize.xz, 1.0);
    return vec2(RippleHeight(place + vec2(across.x, 0)) - RippleHeight(place - vec2(across.x, 0)),
                RippleHeight(place + vec2(0, across.y)) - RippleHeight(place - vec2(0, across.y))) / (2.0 * Reach);
}
