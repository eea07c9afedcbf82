/*
 * Forwards immediate drawing calls to the graphics system of the current world. The projection,
 * view and culling setters write into its DrawState, where later draws find them, while vertices
 * and saved matrices go to its ImmediateDrawing. Nothing is kept here, so a change of the current
 * world changes what the calls act on.
 */
#include "engine/graphics/GL.h"
#include "engine/graphics/GraphicsSystem.h"

namespace engine::GL {

static DrawState& State() { return GraphicsSystem::Current().state; }
static ImmediateDrawing& Immediate() { return GraphicsSystem::Current().immediate; }

void Clear(Buffers buffers, const Color& color) {
    constexpr float FarDepth = 1;
    // An empty optional leaves its buffer alone: Depth passes no colour, and Color passes no
    // depth.
    GraphicsSystem::Current().Clear(buffers == Buffers::Depth ? std::nullopt : std::optional(color),
                                    buffers == Buffers::Color ? std::nullopt : std::optional(FarDepth));
}

void PushMatrix() { Immediate().PushMatrices(); }
void PopMatrix() { Immediate().PopMatrices(); }

void LoadOrtho() {
    State().view = Matrix4x4::identity;
    // The depth range starts at -1, so vertices at z = 0 lie inside it and not on its edge.
    State().projection = Matrix4x4::Ortho(0, 1, 0, 1, -1, 100);
}

void LoadProjectionMatrix(const Matrix4x4& projection) { State().projection = projection; }

void SetInvertCulling(bool inverted) { State().invertCulling = inverted; }
bool InvertCulling() { return State().invertCulling; }

void Begin(Primitive primitive) { Immediate().Begin(primitive); }
void TexCoord(const Vector2& uv) { Immediate().SetTexCoord(uv); }
void Vertex(const Vector3& position) { Immediate().AddVertex(position); }
void End() { Immediate().End(); }

}
