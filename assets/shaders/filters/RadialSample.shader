// As if the camera had zoomed while the image was taken.
@include Image.glsl
uniform vec4 centre;
uniform vec4 params;   // how far it zoomed, in how many steps, and around the centre a clear radius and its soft edge

#ifdef FRAGMENT
vec4 Zoomed(float reach) {
    const int InStep = 3;   // samples; with fewer, single images show
    int count = InStep * max(int(params.y), 1);
    vec4 sum = vec4(0);
    for (int i = 0; i < count; ++i) sum += texture(mainTexture, mix(uv, centre.xy, reach * float(i) / float(count)));
    return sum / float(count);
}
#endif

@pass 0 Everywhere
@fragment
void main() { result = Zoomed(params.x); }

@pass 1 AroundCentre
@fragment
void main() { result = Zoomed(params.x * smoothstep(params.z, params.z + params.w + 1e-4, 2.0 * distance(uv, centre.xy))); }
