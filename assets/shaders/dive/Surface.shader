// A dive site's surface from below. Overhead the sky shines through the waves; further out they mirror the depth.
@property sampler2D waveTexture
@property float waveFrequency 0.004
@property float waveDistortion 20
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@keywords RAY_SOURCES
@cull off
@vertex
void main() { PlaceVertex(); }
@fragment
uniform sampler2D mirrorTexture;

vec2 WaveSlope() {
    vec2 place = worldPosition.xz * waveFrequency;
    return texture(waveTexture, place + worldTime.x * vec2(0.3, 0.2)).xy +
           texture(waveTexture, 1.7 * place.yx - worldTime.x * vec2(0.25, 0.4)).yx +
           0.5 * texture(waveTexture, 4.3 * place + worldTime.x * vec2(-0.6, 0.5)).xy - 1.25;
}

void main() {
    vec3 direction = -ToViewer(worldPosition);
    vec2 slope = WaveSlope();
    vec3 normal = normalize(vec3(slope.x, 0.75, slope.y));
    vec3 mirrored = texture(mirrorTexture, ScreenUV() + slope * waveDistortion * 0.008).rgb;
    vec3 color = mix(mirrored, OpenWaterColour(direction), 0.6);

    // Light gets in only where the view meets a wave steeply enough.
    float facing = dot(direction, normal);
    vec3 sky = 0.75 * upperWaterColour.rgb + vec3(0.36, 0.38, 0.38) * (0.9 + 2.2 * slope.x);
    color = mix(color, sky, 0.25 * smoothstep(0.25, 0.6, facing) + 0.75 * smoothstep(0.55, 0.74, facing));
    vec3 bent = normalize(direction + 1.2 * vec3(slope.x, 0, slope.y));
    color += vec3(0.9, 0.8, 0.6) * pow(max(dot(bent, lightDirection.xyz), 0.0), 24.0);
#ifdef RAY_SOURCES
    // Rays start from the waves that let the sky in, and not from the bright water before them.
    result = vec4(color * smoothstep(0.15, 0.5, facing) * step(distance(eye.xyz, worldPosition), clearDistance + fogDistance), 1);
#else
    result = vec4(ThroughWater(color, worldPosition), 1);
#endif
}
