#include "ui/kit/Box.h"

namespace game {

using namespace engine;

/// Adds a component that the object may have already.
template <class T> static Ref<T> Provide(GameObject& object) {
    auto component = object.GetComponent<T>();
    return component ? component : object.AddComponent<T>();
}

/// Puts the rectangle between or beside the edges, at the margin's distance.
static void Place(RectTransform& rect, const Extent& size, const Dock& dock) {
    struct Axis {
        float min, max, pivot, length, position;
    };
    auto place = [](bool atStart, bool atEnd, float length) -> Axis {
        if (atStart && atEnd) return {0, 1, 0.5f, -2 * Style::ScreenMargin, 0};
        if (atStart) return {0, 0, 0, length, Style::ScreenMargin};
        if (atEnd) return {1, 1, 1, length, -Style::ScreenMargin};
        return {0.5f, 0.5f, 0.5f, length, 0};
    };
    auto x = place(dock.left, dock.right, size.width);
    auto y = place(dock.bottom, dock.top, size.height);
    rect.SetPivot({x.pivot, y.pivot});
    rect.SetAnchors({x.min, y.min}, {x.max, y.max});
    rect.SetSizeDelta({x.length, y.length});
    rect.SetAnchoredPosition({x.position, y.position});
}

Box GlassPanel(GameObject& object, const Extent& size, const Dock& dock) {
    Box panel(object);
    Place(*Provide<RectTransform>(object), size, dock);
    panel.Surface(Style::Glass, Style::PanelRadius)->look = {
        .radius = Style::PanelRadius,
        .border = Style::Edge,
        .shadow = Style::Shadow,
        .shadowSize = Style::ShadowSize,
        .shadowOffset = {0, -Style::ShadowDrop},
        .shade = 0.12f,
        .isGlass = true,
    };
    panel.Arrange(StackAxis::Column, {.spacing = Style::Medium, .padding = Style::PanelPadding});
    object.GetComponent<Stack>()->fitsContent = size.height == 0 && !(dock.top && dock.bottom);
    Provide<CanvasGroup>(object);
    return panel;
}

Box DialogPanel(GameObject& object, const Extent& size) {
    Provide<RectTransform>(object)->Stretch();
    Provide<CanvasGroup>(object);
    Box(object).Surface(Style::Dim);
    auto panel = GlassPanel(*New<GameObject>("Panel", &object.GetTransform()), size);
    panel.Object().GetComponent<Image>()->SetColor(Style::DeepGlass);
    return panel;
}

void BuildHoverText(GameObject& object, const Text& text, const Vector2& screenPoint, const RectTransform* explained) {
    constexpr float MaxWidth = 360;
    constexpr float Padding = Style::Small;
    auto panel = GlassPanel(object, {.width = MaxWidth});
    auto surface = object.GetComponent<Image>();
    surface->SetColor(Style::DeepGlass);
    surface->look.radius = Style::SmallRadius;
    surface->raycastTarget = false;   // or it would take the pointer from what it explains
    auto stack = object.GetComponent<Stack>();
    stack->left = stack->right = stack->top = stack->bottom = Padding;

    auto label = panel.Paragraph(TextLook::Caption);
    label->SetColor(Style::Ink);
    label->Show(text);
    auto rect = object.GetComponent<RectTransform>();
    rect->SetSizeDelta({std::min(MaxWidth, label->PreferredSize(0).x + 2 * Padding + 1), 0});

    // it opens towards the middle of the screen, below the pointer where there is room, and clear of the row that it explains
    auto& area = *rect->GetTransform().Parent()->GetGameObject().GetComponent<RectTransform>();
    auto point = area.ToLocal(screenPoint);
    auto centre = area.GetRect().Center();
    auto isLow = point.y < centre.y;
    rect->SetPivot({point.x > centre.x ? 1.0f : 0.0f, isLow ? 0.0f : 1.0f});
    constexpr float PointerHeight = 28;
    float above = Style::Small, below = PointerHeight;
    if (explained && explained->GetRect().height <= 2 * Style::RowHeight) {
        auto row = explained->GetRect();
        auto height = explained->ToLocal(screenPoint).y;
        above += row.YMax() - height;
        below = std::max(below, height - row.y + Style::Small);
    }
    rect->SetAnchoredPosition(point - centre + Vector2(0, isLow ? above : -below));
}

}
