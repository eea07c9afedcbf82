// Moves each channel from 0 to 1 into a range of its own.
@include Image.glsl
uniform vec4 redRange;
uniform vec4 greenRange;
uniform vec4 blueRange;

@pass 0 Range
@fragment
void main() {
    result = Source();
    vec3 low = vec3(redRange.x, greenRange.x, blueRange.x);
    vec3 high = vec3(redRange.y, greenRange.y, blueRange.y);
    result.rgb = mix(low, high, result.rgb);
}
