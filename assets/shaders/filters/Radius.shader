// Brush strokes: of the four squares that touch a pixel, the more even ones give it their mean colour.
@include Image.glsl

#ifdef FRAGMENT
vec4 Painted(int radius) {
    float count = float((radius + 1) * (radius + 1));
    vec4 mixed = vec4(0);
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
        float variance = max(squares / count - dot(mean, mean), 0.0) + 1e-4;
        mixed += vec4(mean, 1) / (variance * variance * variance);
    }
    return vec4(mixed.rgb / mixed.a, Source().a);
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
