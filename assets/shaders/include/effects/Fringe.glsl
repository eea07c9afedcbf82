uniform vec4 fringe;   // the amount, and the radius within which there is none

// The source with red pushed outwards and blue inwards.
vec4 Fringed() {
    vec2 outwards = uv - 0.5;
    vec2 shift = outwards * fringe.x * 2.0 * max(length(outwards) - fringe.y, 0.0);
    vec4 centre = Source();
    return vec4(texture(mainTexture, uv - shift).r, centre.g, texture(mainTexture, uv + shift).b, centre.a);
}
