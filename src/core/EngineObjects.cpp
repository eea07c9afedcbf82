#include "core/EngineObjects.h"

namespace game {

using namespace engine;

bool EngineObjects::DestroyComponentObject(const Ref<Object>& object) {
    if (!Alive(object)) return false;
    if (auto component = As<Component>(object)) component->GetGameObject().SetActive(false);
    Object::Destroy(object);
    return true;
}

void EngineObjects::DeactivateAndDestroy(const Ref<GameObject>& object) {
    if (!Alive(object)) return;
    object->SetActive(false);
    Object::Destroy(object);
}

Ref<Texture2D> EngineObjects::ReadRenderTexture(const Ref<RenderTexture>& source, TextureFormat format) {
    auto texture = New<Texture2D>(source->Width(), source->Height(), format);
    texture->ReadPixels(*source, {0, 0, source->Width(), source->Height()});
    texture->Apply();
    return texture;
}

}
