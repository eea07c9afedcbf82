// A picture as a wall background. The vertices' alpha is 1 where the water tints it, and 0 where it keeps its own colours.
@property sampler2D mainTexture
@include glass/Background.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec3 picture = texture(mainTexture, uv).rgb;
    result = vertexColor.a > 0.5 ? ShadeBackground(picture) : ShadeUntinted(picture);
}
