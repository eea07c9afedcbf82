#include "ui/panels/ClickCatcher.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Stack.h"

namespace game {

using namespace engine;

Ref<ClickCatcher> ClickCatcher::AddTo(Transform& parent, std::function<void()> clicked) {
    auto object = New<GameObject>("ClickCatcher", &parent);
    object->AddComponent<RectTransform>()->Stretch();
    object->AddComponent<LayoutElement>()->ignored = true;
    object->AddComponent<Image>()->SetColor(Color::clear);
    auto catcher = object->AddComponent<ClickCatcher>();
    catcher->clicked_ = std::move(clicked);
    return catcher;
}

void ClickCatcher::Release() {
    if (!IsDestroyed()) Destroy(&GetGameObject());
}

void ClickCatcher::OnPointerClick(const PointerEvent&) {
    const auto clicked = clicked_;   // it may release the catcher
    if (clicked) clicked();
}

}
