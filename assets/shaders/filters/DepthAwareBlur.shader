// Blurs surfaces, but not across the edges between them.
@include effects/Common.glsl
uniform vec4 direction;    // one pixel further
uniform float threshold;   // the square of the step in depth at which a pixel counts half; 1 is the far clip distance
uniform sampler2D blurredTexture;
uniform float strength;

// Outside a camera's render there is no depth, and nothing is spared.
float DepthOf(vec2 place) { return inverseProjection[3].w == 0.0 ? 0.0 : DepthAt(place); }

@pass 0 Blur
@fragment
void main() {
    const float Weights[] = float[](0.383103, 0.241843, 0.060626, 0.005980);
    float depth = DepthOf(uv);
    result = Source() * Weights[0];
    float total = Weights[0];
    for (int i = -3; i <= 3; ++i) {
        if (i == 0) continue;
        vec2 place = uv + direction.xy * float(i);
        float difference = DepthOf(place) - depth;
        float weight = Weights[abs(i)] * threshold / (threshold + difference * difference + 1e-12);
        result += texture(mainTexture, place) * weight;
        total += weight;
    }
    result /= total;
}

@pass 1 Mix
@fragment
void main() { result = mix(Source(), texture(blurredTexture, uv), strength); }
