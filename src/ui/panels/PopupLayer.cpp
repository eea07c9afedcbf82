#include "ui/panels/PopupLayer.h"
#include "engine/ui/layout/RectTransform.h"

namespace game {

using engine::GameObject;

Ref<PopupLayer> PopupLayer::AddTo(GameObject& root) {
    auto object = New<GameObject>("Popups", &root.GetTransform());
    object->AddComponent<engine::RectTransform>()->Stretch();
    return object->AddComponent<PopupLayer>();
}

Ref<GameObject> PopupLayer::Add(std::string name) const { return New<GameObject>(std::move(name), &GetTransform()); }

void PopupLayer::LateUpdate() {
    auto& layer = GetTransform();
    if (layer.SiblingIndex() != layer.Parent()->ChildCount() - 1) layer.SetAsLastSibling();
}

}
