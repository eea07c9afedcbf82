#pragma once
#include "engine/math/Color.h"
#include "engine/math/Matrix4x4.h"

/// Immediate drawing into the active target. Works on the world's `DrawState`.
namespace engine::GL {

enum class Buffers : std::uint8_t { Color, Depth, ColorAndDepth };
enum class Primitive : std::uint8_t { Triangles, Quads };

void Clear(Buffers buffers, const Color& color = Color::clear);

/// Saves and restores view and projection. `PopMatrix` throws `InvalidOperationError` when nothing is saved.
void PushMatrix();
void PopMatrix();
/// Maps the unit square onto the target and resets the view.
void LoadOrtho();
/// Keeps the view, which is the rendering camera's, or the identity outside a render.
void LoadProjectionMatrix(const Matrix4x4& projection);

/// Swaps front and back faces, for mirrored cameras.
void SetInvertCulling(bool inverted);
bool InvertCulling();

/// `End` draws the vertices given since `Begin`, with the pass that `Material::SetPass` selected.
void Begin(Primitive primitive);
/// Applies to the vertices that follow.
void TexCoord(const Vector2& uv);
void Vertex(const Vector3& position);
void End();

}
