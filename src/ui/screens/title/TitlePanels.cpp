#include "ui/screens/title/TitlePanels.h"

namespace game {

using namespace engine;

TitlePanels::Panel TitlePanels::AddPanel(const Box& screen, const char* name) {
    constexpr float Width = 700;
    auto object = New<GameObject>(name, &screen.Object().GetTransform());
    auto box = GlassPanel(*object, {.width = Width}, {.left = true});
    box.Rect().SetAnchoredPosition({Style::TitleMargin, 0});
    auto head = box.Row({.spacing = Style::Medium});
    auto back = head.IconAction(Icon::Back, ButtonLook::Plain);
    auto title = head.Label(TextLook::Title, {}, {.grow = 1});
    object->SetActive(false);
    return {box, back, title};
}

}
