#include "ui/panels/PanelMotion.h"
#include "engine/ui/canvas/Image.h"
#include "motion/transitions/ScaleTransition.h"
#include "motion/transitions/SlideTransition.h"
#include "ui/kit/Style.h"

namespace game {

using namespace engine;

Ref<PanelMotion> PanelMotion::AddTo(const GameObject& screen) {
    auto& parts = screen.GetTransform();
    for (int i = 0; i < parts.ChildCount(); ++i) {
        auto& part = parts.GetChild(i).GetGameObject();
        auto surface = part.GetComponent<Image>();
        const bool movesByItself = bool(part.GetComponent<PanelView>());
        if (surface && surface->look.isGlass && !movesByItself) return part.AddComponent<PanelMotion>();
    }
    return {};
}

Ref<ViewTransition> PanelMotion::CreateTransition() {
    constexpr float ScaleTime = 0.1f;
    Ref object = &GetGameObject();
    auto& rect = *object->GetComponent<RectTransform>();
    const bool isAtLeft = rect.AnchorMax().x == 0, isAtRight = rect.AnchorMin().x == 1;
    if (!isAtLeft && !isAtRight)
        return New<ScaleTransition>(TransitionSettings{.target = object, .owner = object, .duration = ScaleTime},
                                    ScaleTransition::Look{.updateMessage = TransitionMessage::Alpha});

    auto slide = New<SlideTransition>(TransitionSettings{.target = object, .owner = object, .duration = Style::PanelTime},
                                      SlideTransition::Look{.direction = isAtLeft ? SlideDirection::Left : SlideDirection::Right});
    const float width = rect.GetRect().width;
    rect.SetAnchoredPosition(rect.AnchoredPosition() + Vector2(isAtLeft ? -width : width, 0));
    return slide;
}

}
