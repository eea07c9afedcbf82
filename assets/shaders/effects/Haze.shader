// Cloudy water blurs what lies far away.
@include effects/Common.glsl
uniform vec4 haze;   // the distance from which it is full, how much nearer it begins, and its radius as a share of the height

@pass 0 Haze
@fragment
float HazeAt(vec2 place) { return clamp(1.0 + (EyeDepthAt(place) - haze.x) / max(haze.y, 1e-4), 0.0, 1.0); }

void main() {
    result = Source();
    float amount = HazeAt(uv);
    if (amount <= 0.0) return;

    const vec2 Directions[] = {{0.92, 0.38}, {-0.38, 0.92}, {-0.92, -0.38}, {0.38, -0.92}};
    vec2 radius = amount * haze.z * vec2(1.0 / Aspect(), 1);
    float total = 1.0;
    for (int i = 0; i < Directions.length(); ++i) {
        vec2 place = uv + Directions[i] * radius;
        float weight = min(HazeAt(place) / amount, 1.0);   // what is near doesn't bleed into the haze
        result += textureLod(mainTexture, place, 0.0) * weight;
        total += weight;
    }
    result /= total;
}
