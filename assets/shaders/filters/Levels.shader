// Stretches the range between two input levels over the range between two output levels.
@include Image.glsl
uniform vec4 inputLow;
uniform vec4 inputHigh;
uniform vec4 gamma;
uniform vec4 outputLow;
uniform vec4 outputHigh;

@pass 0 Stretch
@fragment
void main() {
    result = Source();
    vec3 place = clamp((result.rgb - inputLow.rgb) / max(inputHigh.rgb - inputLow.rgb, 1e-4), 0.0, 1.0);
    result.rgb = mix(outputLow.rgb, outputHigh.rgb, pow(place, 1.0 / max(gamma.rgb, 0.01)));
}
