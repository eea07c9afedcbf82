/*
 * Holds the state that lets separate calls act as one drawing: the selected pass, a stack of saved
 * cameras and the primitive under construction. The three parts are independent, so beginning a
 * primitive keeps the pass and the saved matrices.
 */
#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "engine/graphics/DrawState.h"
#include "engine/graphics/GL.h"

namespace engine {

class GraphicsSystem;

/// What `GL`, `Graphics::DrawMeshNow` and `Material::SetPass` remember between calls. Those functions are its public face.
class ImmediateDrawing {
public:
    explicit ImmediateDrawing(GraphicsSystem& graphics) : graphics_(graphics) {}

    void SelectPass(Ref<Material> material, int pass);
    void DrawMesh(const Mesh& mesh, const Matrix4x4& model);

    void PushMatrices();
    void PopMatrices();

    void Begin(GL::Primitive primitive);
    void SetTexCoord(const Vector2& uv) { uv_ = uv; }
    void AddVertex(const Vector3& position);
    void End();

private:
    struct Matrices {
        Matrix4x4 view;
        Matrix4x4 projection;
    };
    void RequireBegun() const;

    GraphicsSystem& graphics_;
    Ref<Material> material_;
    int pass_ = 0;
    std::vector<Matrices> savedMatrices_;

    std::optional<GL::Primitive> primitive_;   ///< set between `Begin` and `End`
    // Copied into each vertex as it is added, so it must be set before the vertex and holds for
    // later ones until changed.
    Vector2 uv_;
    std::vector<Vector3> positions_;
    std::vector<Vector2> uvs_;
    std::vector<std::int32_t> indices_;
    const Ref<Mesh> mesh_ = New<Mesh>();
};

}
