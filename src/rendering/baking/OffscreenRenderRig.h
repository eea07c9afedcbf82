#pragma once
#include "engine/view/Camera.h"
#include "engine/view/MeshRenderer.h"

namespace game {

/// The camera and the renderer through which `OffscreenRender` draws. The camera sees the unit square of the renderer's xy plane.
/// Between drawings it is inactive, and the renderer is empty.
class OffscreenRenderRig : public engine::Component {
public:
    Ref<engine::Camera> camera;
    Ref<engine::MeshFilter> meshFilter;
    Ref<engine::MeshRenderer> meshRenderer;
    Ref<engine::Material> previewBlitMaterial;      ///< the optional last step of `RenderMeshToTexture`
    Ref<engine::Material> offsetPassBlitMaterial;   ///< the last step of each part in the offset pass
};

}
