#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "engine/assets/RenderTexture.h"

/// Drawing outside a camera's own render. None of it has an effect in a world that doesn't draw. An empty destination is the screen.
namespace engine::Graphics {

inline constexpr int AllPasses = -1;

/// Stretches the source over the destination, with the source's filter mode. The destination becomes the active target.
void Blit(const Ref<Texture>& source, const Ref<RenderTexture>& destination);
/// Stretches the source over the destination through a material, which gets the source as `mainTexture`. The material is not changed, and
/// with an empty source its own `mainTexture` is used. Source and destination may be the same. Throws `ArgumentRangeError` for an unknown
/// pass.
void Blit(const Ref<Texture>& source, const Ref<RenderTexture>& destination, const Ref<Material>& material, int pass = AllPasses);
/// Copies the pixels between textures of the same size. A `Texture2D` destination gets them in main memory too.
void CopyTexture(const Ref<Texture>& source, const Ref<Texture>& destination);
/// Makes all of the texture the target.
void SetRenderTarget(const Ref<RenderTexture>& destination);
/// Draws every sub-mesh with the pass that `Material::SetPass` selected, under the current view and projection.
void DrawMeshNow(const Ref<Mesh>& mesh, const Matrix4x4& model = Matrix4x4::identity);

}
