// Blurs and downsampling.
uniform float blurSpread;

// A Gaussian of nine pixels from five samples.
vec4 Blurred(vec2 direction) {
    vec2 near = direction * blurSpread * 1.3846;
    vec2 far = direction * blurSpread * 3.2308;
    return Source() * 0.227 + (Source(near) + Source(-near)) * 0.3162 + (Source(far) + Source(-far)) * 0.0703;
}

// The mean of four samples, spread over the target's pixel.
vec4 Downsampled() {
    vec2 quarter = fwidth(uv) * mainTextureTexelSize.zw * 0.25;
    vec2 mirrored = quarter * vec2(1, -1);
    return (Source(quarter) + Source(-quarter) + Source(mirrored) + Source(-mirrored)) * 0.25;
}
