#include "ui/kit/ChoiceList.h"
#include "engine/ui/InterfaceSystem.h"
#include "ui/kit/Box.h"

namespace game {

using namespace engine;

namespace {

constexpr float OptionHeight = 44;
constexpr float MarkSize = 20;
constexpr int MaxVisibleOptions = 10;

/// A row of the open list.
struct OptionRow : Component {
    WeakRef<Dropdown> dropdown;
    int option = 0;
    Ref<TextGraphic> label;
    Ref<TextGraphic> mark;

    void Show(int shownOption) {
        option = shownOption;
        bool isChosen = option == dropdown->Value();
        label->SetText(dropdown->Options()[std::size_t(option)]);
        label->SetColor(isChosen ? Style::Accent : Style::Ink);
        mark->GetGameObject().SetActive(isChosen);
    }
    void Choose() {
        if (auto owner = dropdown.Lock()) owner->Choose(option);
    }
};

Ref<GameObject> MakeOptionRow(Transform& content, Dropdown& dropdown) {
    auto row = ListRow(content, OptionHeight);
    row.Object().GetComponent<Stack>()->left = Style::Medium - Style::Tight;   // below the caption
    auto option = row.Add<OptionRow>();
    option->dropdown = &dropdown;
    option->label = row.Label(TextLook::Body, {}, {.grow = 1});
    option->mark = row.Symbol(Icon::Check, Style::Accent, MarkSize);
    row.Object().GetComponent<Button>()->onClick.Add(Bind<&OptionRow::Choose>(option.Get()));
    return &row.Object();
}

/// Returns the width of the longest option, with its padding and check mark.
float WidthFor(const std::vector<std::string>& options) {
    float width = 0;
    for (auto& option : options)
        width = std::max(width, InterfaceSystem::Current().GetFonts().Layout(option, {.size = Style::BodySize}).width);
    return width + MarkSize + 3 * Style::Small + 2 * Style::Tight + Style::Medium;
}

/// Keeps the open list within the screen and below its dropdown, or above that where there is more room.
struct ChoicePlacement : Component {
    WeakRef<Dropdown> dropdown;
    Vector2 contentSize;

    void LateUpdate() override {
        if (auto owner = dropdown.Lock(); Alive(owner)) Follow(*owner);
    }
    void Follow(const Dropdown& owner) {
        auto& screen = *GetTransform().Parent()->GetGameObject().GetComponent<RectTransform>();
        auto corners = owner.GetGameObject().GetComponent<RectTransform>()->GetWorldCorners();
        auto corner = screen.ToLocal(Vector2(corners[0]));
        auto size = screen.ToLocal(Vector2(corners[2])) - corner;
        Rect ownerArea{corner.x, corner.y, size.x, size.y};
        if (ownerArea == ownerArea_ && screen.GetRect() == screenArea_) return;
        ownerArea_ = ownerArea;
        screenArea_ = screen.GetRect();
        Place();
    }

private:
    void Place() {
        auto left = screenArea_.x + Style::Small, right = screenArea_.XMax() - Style::Small;
        auto below = ownerArea_.y - Style::Tight - screenArea_.y - Style::Small;
        auto above = screenArea_.YMax() - Style::Small - ownerArea_.YMax() - Style::Tight;
        bool opensBelow = contentSize.y <= below || below >= above;
        auto width = std::min(std::max(contentSize.x, ownerArea_.width), right - left);
        auto height = std::min(contentSize.y, opensBelow ? below : above);

        auto& rect = *GetGameObject().GetComponent<RectTransform>();
        rect.SetPivot({0, opensBelow ? 1.0f : 0.0f});
        rect.SetSizeDelta({width, height});
        rect.SetAnchoredPosition(
            {std::clamp(ownerArea_.x, left, right - width), opensBelow ? ownerArea_.y - Style::Tight : ownerArea_.YMax() + Style::Tight});
    }

    Rect ownerArea_;
    Rect screenArea_;
};

}

Ref<GameObject> CreateChoiceList(Dropdown& dropdown, Transform& canvas) {
    auto panel = GlassPanel(*New<GameObject>("Options", &canvas), {});
    auto stack = panel.Object().GetComponent<Stack>();
    stack->fitsContent = false;
    stack->left = stack->bottom = stack->right = stack->top = Style::Tight;
    auto surface = panel.Object().GetComponent<Image>();
    surface->SetColor(Style::DeepGlass);
    surface->look.radius = Style::ControlRadius + Style::Tight;

    auto count = int(dropdown.Options().size());
    auto placement = panel.Add<ChoicePlacement>();
    placement->dropdown = &dropdown;
    placement->contentSize = {WidthFor(dropdown.Options()), float(std::min(count, MaxVisibleOptions)) * OptionHeight + 2 * Style::Tight};
    placement->Follow(dropdown);

    auto list = panel.List(OptionHeight);
    list->createRow = [&dropdown](Transform& content) { return MakeOptionRow(content, dropdown); };
    list->bindRow = [](GameObject& row, int option) { row.GetComponent<OptionRow>()->Show(option); };
    if (count <= MaxVisibleOptions) list->content->SetSizeDelta({0, 0});   // no scrollbar needs room
    stack->Arrange();
    list->SetCount(count);
    list->ScrollTo(dropdown.Value());
    return &panel.Object();
}

}
