/*
 * Creates a hidden camera on first use and makes it follow another camera at each call, overriding
 * whatever would keep it from filling its target with the chosen layers.
 */
#include "rendering/effects/stages/AuxiliaryCamera.h"
#include "engine/scene/GameObject.h"

namespace game {

using namespace engine;

Camera& AuxiliaryCamera::Imitate(const Camera& other, LayerMask layers, const Color& background) {
    if (!Alive(camera_)) {
        // The object can outlive its camera component, and would be left behind once `object_` is
        // replaced.
        Destroy();
        auto object = New<GameObject>("Post effect camera");
        object->hideFlags = HideFlags::HideAndDontSave;
        object_ = object;
        camera_ = object->AddComponent<Camera>();
        // It renders only when told to.
        camera_->SetEnabled(false);
    }
    auto& camera = *camera_.Lock();
    // Has to come first, or it would undo the settings below.
    camera.CopyFrom(other);
    camera.SetAspect(other.Aspect());   // its targets' sizes are rounded
    camera.rect = {0, 0, 1, 1};
    camera.depthTextureMode = DepthTextureMode::None;
    camera.allowMSAA = false;
    camera.allowHDR = false;
    camera.clearFlags = CameraClearFlags::SolidColor;
    camera.backgroundColor = background;
    camera.cullingMask = layers;
    return camera;
}

void AuxiliaryCamera::Destroy() {
    if (Alive(object_)) Object::DestroyImmediate(object_.Lock());
}

}
