// Puts the dabs, input 0, onto their ground: the image, input 1, or bare canvas. Input 2 is noise.
@include Painting.glsl
VARYING vec2 uv;

@pass 0 Canvas
@fragment
void main() {
    vec2 pixel = uv * pictureSize.xy;
    float threads = 0.25 * (sin(pixel.x * 1.9) + sin(pixel.y * 1.9)) + texture(input2, pixel / 256.0).r - 0.5;

    vec3 canvas = vec3(0.93, 0.9, 0.82) * 2.0 * ground.z;
    vec3 below = mix(textureLod(input1, uv, 3.0).rgb * 2.0 * ground.z, min(canvas, 1.0), ground.w);
    vec4 paint = texture(input0, uv);
    vec3 color = mix(below, paint.rgb, step(0.01, paint.a) * dab.z);

    // Light from the upper left on the ridges.
    vec2 texel = 1.0 / pictureSize.xy;
    float ridge = texture(input0, uv + vec2(-texel.x, texel.y)).a - texture(input0, uv + vec2(texel.x, -texel.y)).a;
    color *= 1.0 - ground.y * clamp(ridge, -0.6, 0.6) + ground.x * threads;
    result = vec4(color, texture(input1, uv).a);
}
