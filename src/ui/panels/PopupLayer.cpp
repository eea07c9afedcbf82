#include "ui/panels/PopupLayer.h"
#include "core/ServiceContainer.h"
#include "engine/ui/events/EventSystem.h"
#include "ui/panels/UiManager.h"

namespace game {

int PopupLayer::Show(const Ref<engine::GameObject>& object) {
    if (std::ranges::find(held_, object) == held_.end()) held_.push_back(object);
    object->GetTransform().SetParent(&GetTransform());
    GetGameObject().SetActive(true);
    GetTransform().SetAsLastSibling();
    return Count();
}

void PopupLayer::Remove(const Ref<engine::GameObject>& object) {
    std::erase(held_, object);
    if (held_.empty()) GetGameObject().SetActive(false);
}

void PopupLayer::ResetFocus() const {
    if (Context().Resolve<UiManager>().IsBlocking()) return;
    auto& events = engine::EventSystem::Current();
    events.Select(nullptr);
    events.Reset();
}

}
