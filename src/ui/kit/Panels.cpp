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

static Rect AreaIn(const RectTransform& layer, const RectTransform& rect) {
    const auto corners = rect.GetWorldCorners();
    const auto low = layer.ToLocal(Vector2(corners[0])), high = layer.ToLocal(Vector2(corners[2]));
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

/// Returns the area of the panel around the object, or the whole window without one.
static Rect PanelAreaIn(const RectTransform& layer, const GameObject& object) {
    for (auto part = &object.GetTransform(); part; part = part->Parent()) {
        auto surface = part->GetGameObject().GetComponent<Image>();
        if (surface && surface->look.isGlass) return AreaIn(layer, *part->GetGameObject().GetComponent<RectTransform>());
    }
    return layer.GetRect();
}

/// Puts the text beside the column of rows and buttons in which the pointer is, else towards the middle of the screen, and clear of the row
/// that it explains.
static void PlaceHoverText(RectTransform& text, const Vector2& screenPoint, const RectTransform* explained) {
    constexpr float PointerHeight = 28;
    constexpr float MaxColumnWidth = 1.2f * Style::SidePanelWidth;
    const auto& layer = *text.GetTransform().Parent()->GetGameObject().GetComponent<RectTransform>();
    const auto window = layer.GetRect();
    const auto point = layer.ToLocal(screenPoint);
    const auto panel = explained ? PanelAreaIn(layer, explained->GetGameObject()) : window;
    const bool isInColumn = panel.width <= std::min(MaxColumnWidth, panel.height);
    const bool isLow = point.y < window.Center().y;
    const bool opensLeft = isInColumn ? panel.XMax() + text.SizeDelta().x > window.XMax() : point.x > window.Center().x;

    auto place = point + Vector2(0, isLow ? Style::Small : -PointerHeight);
    if (isInColumn) {
        place.x = opensLeft ? panel.x - Style::Tight : panel.XMax() + Style::Tight;
        place.y = point.y + (isLow ? -Style::Small : Style::Small);
    } else if (explained && explained->GetRect().height <= 2 * Style::RowHeight) {
        const auto row = AreaIn(layer, *explained);
        place.y = isLow ? row.YMax() + Style::Small : std::min(place.y, row.y - Style::Small);
    }
    text.SetPivot({opensLeft ? 1.0f : 0.0f, isLow ? 0.0f : 1.0f});
    text.SetAnchoredPosition(place - window.Center());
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

    PlaceHoverText(*rect, screenPoint, explained);
}

}
