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

}
