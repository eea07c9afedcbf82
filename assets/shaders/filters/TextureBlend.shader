// Another image over this one.
@include Image.glsl
uniform sampler2D overlay;
uniform float strength;

#ifdef FRAGMENT
vec4 Overlay() { return texture(overlay, uv); }

vec4 Blended(vec3 color) { return vec4(mix(Source().rgb, color, strength * Overlay().a), Source().a); }
#endif

@pass 0 Normal
@fragment
void main() { result = Blended(Overlay().rgb); }

@pass 1 Multiply
@fragment
void main() { result = Blended(Source().rgb * Overlay().rgb); }

@pass 2 Screen
@fragment
void main() { result = Blended(1.0 - (1.0 - Source().rgb) * (1.0 - Overlay().rgb)); }

@pass 3 Contrast
@fragment
void main() {
    vec3 below = Source().rgb;
    vec3 above = Overlay().rgb;
    result = Blended(mix(2.0 * below * above, 1.0 - 2.0 * (1.0 - below) * (1.0 - above), step(0.5, below)));
}

@pass 4 Add
@fragment
void main() { result = Blended(Source().rgb + Overlay().rgb); }

@pass 5 Subtract
@fragment
void main() { result = Blended(max(Source().rgb - Overlay().rgb, 0.0)); }

@pass 6 Darken
@fragment
void main() { result = Blended(min(Source().rgb, Overlay().rgb)); }

@pass 7 Lighten
@fragment
void main() { result = Blended(max(Source().rgb, Overlay().rgb)); }
