// The passes that all three paths have under the same numbers.
@pass 0 LineView
@fragment
uniform sampler2D treatedFrame;
uniform vec4 lineView;   // the line's direction, its offset from the middle (below -1: none), and its width
void main() {
    vec2 fromLine = uv - vec2(lineView.z < -1.0 ? 0.5 : 0.5 + lineView.z, 0.5);
    float side = fromLine.x * lineView.y - fromLine.y * lineView.x;
    result = abs(side) < lineView.w ? vec4(1) : side < 0.0 ? Source() : texture(treatedFrame, uv);
}

@pass 1 Composite
@fragment
@include effects/Composite.glsl
void main() { result = Composite(); }

@pass 3 GlowAlone
@fragment
@include effects/AddedLight.glsl
void main() { result = vec4(GlowLight(), 1); }
