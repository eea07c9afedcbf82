// The light that the glow stage has gathered.
@keywords GLOW
uniform vec4 glowStrength;   // x: intensity
uniform sampler2D glowTexture;

vec3 GlowLight() {
#ifdef GLOW
    return texture(glowTexture, uv).rgb * glowStrength.x;
#else
    return vec3(0);
#endif
}
