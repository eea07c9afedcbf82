// Brush strokes: each pixel takes the mean of the most even of the four squares that touch it.
@include Image.glsl

#ifdef FRAGMENT
vec4 Painted(int radius) {
    float count = float((radius + 1) * (radius + 1));
    vec3 evenest = vec3(0);
    float least = 1e6;
    for (int corner = 0; corner < 4; ++corner) {
        vec2 towards = vec2(corner % 2, corner / 2) * 2.0 - 1.0;
        vec3 sum = vec3(0);
        float squares = 0.0;
        for (int y = 0; y <= radius; ++y) {
            for (int x = 0; x <= radius; ++x) {
                vec3 color = Source(towards * vec2(x, y)).rgb;
                sum += color;
                squares += dot(color, color);
            }
        }
        vec3 mean = sum / count;
        float variance = squares / count - dot(mean, mean);
        if (variance >= least) continue;
        least = variance;
        evenest = mean;
    }
    return vec4(evenest, Source().a);
}
#endif

@pass 0 One
@fragment
void main() { result = Painted(1); }

@pass 1 Two
@fragment
void main() { result = Painted(2); }

@pass 2 Three
@fragment
void main() { result = Painted(3); }

@pass 3 Four
@fragment
void main() { result = Painted(4); }

@pass 4 Five
@fragment
void main() { result = Painted(5); }

@pass 5 Six
@fragment
void main() { result = Painted(6); }
