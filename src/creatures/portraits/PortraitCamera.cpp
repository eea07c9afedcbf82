#include "creatures/portraits/PortraitCamera.h"
#include "engine/scene/GameObject.h"

namespace game {

using namespace engine;

PortraitCamera::PortraitCamera(RenderManager& manager, int layer, const Framing& framing) : camera_(*manager.thumbnailCamera) {
    manager.thumbnailLight->cullingMask = LayerMask::Of({layer});
    camera_.cullingMask = LayerMask::Of({layer});
    camera_.orthographicSize = framing.halfHeight;
    camera_.nearClipPlane = framing.near;
    camera_.farClipPlane = framing.far;
    camera_.rect = {0, 0, 1, 1};
    GetTransform().SetLocalPositionAndRotation({framing.offset.x, framing.offset.y, -framing.distance}, Quaternion::identity);
    TurnPivot(framing.rotation);
    camera_.GetGameObject().SetActive(true);
}

PortraitCamera::~PortraitCamera() {
    TurnPivot(Quaternion::identity);
    camera_.targetTexture = nullptr;
    camera_.GetGameObject().SetActive(false);
}

void PortraitCamera::TurnPivot(const Quaternion& rotation) {
    if (auto pivot = GetTransform().Parent()) pivot->SetRotation(rotation);
}

void PortraitCamera::Render(const Ref<RenderTexture>& target, const Color& background) {
    if (!Alive(target)) throw NullReferenceError("A portrait needs a texture to draw into.");
    camera_.backgroundColor = background;
    camera_.targetTexture = target;
    camera_.Render();
}

}
