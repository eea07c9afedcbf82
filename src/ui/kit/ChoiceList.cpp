#include "ui/kit/ChoiceList.h"
#include "engine/ui/InterfaceSystem.h"
#include "ui/kit/Box.h"

namespace game {

using namespace engine;

namespace {

constexpr float OptionHeight = 44;
constexpr float MarkSize = 20;
constexpr float MaxVisibleOptions = 10;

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

/// Returns the width of the longest option with all that stands beside it.
float WidthFor(const std::vector<std::string>& options) {
    float width = 0;
    for (auto& option : options)
        width = std::max(width, InterfaceSystem::Current().GetFonts().Layout(option, {.size = Style::BodySize}).width);
    return width + MarkSize + 3 * Style::Small + 2 * Style::Tight + Style::Medium;
}

/// Puts the list below the dropdown, or above it where there is more room, and within the screen.
void Place(RectTransform& list, const Rect& dropdown, Rect screen, Vector2 size) {
    screen = {screen.x + Style::Small, screen.y + Style::Small, screen.width - 2 * Style::Small, screen.height - 2 * Style::Small};
    auto below = dropdown.y - screen.y - Style::Tight;
    auto above = screen.YMax() - dropdown.YMax() - Style::Tight;
    bool opensBelow = size.y <= below || below >= above;
    size.y = std::min(size.y, opensBelow ? below : above);
    size.x = std::min(std::max(size.x, dropdown.width), screen.width);
    auto x = std::clamp(dropdown.x, screen.x, screen.XMax() - size.x);
    list.SetPivot({0, opensBelow ? 1.0f : 0.0f});
    list.SetSizeDelta(size);
    list.SetAnchoredPosition({x, opensBelow ? dropdown.y - Style::Tight : dropdown.YMax() + Style::Tight});
}

}

Ref<GameObject> CreateChoiceList(Dropdown& dropdown, Transform& canvas) {
    auto& options = dropdown.Options();
    auto& screen = *canvas.GetGameObject().GetComponent<RectTransform>();
    auto corners = dropdown.GetGameObject().GetComponent<RectTransform>()->GetWorldCorners();
    auto corner = screen.ToLocal(Vector2(corners[0]));
    auto size = screen.ToLocal(Vector2(corners[2])) - corner;

    auto panel = GlassPanel(*New<GameObject>("Options", &canvas), {});
    auto stack = panel.Object().GetComponent<Stack>();
    stack->fitsContent = false;
    stack->left = stack->bottom = stack->right = stack->top = Style::Tight;
    auto surface = panel.Object().GetComponent<Image>();
    surface->SetColor(Style::DeepGlass);
    surface->look.radius = Style::ControlRadius + Style::Tight;
    auto rows = std::min(float(options.size()), MaxVisibleOptions);
    Place(panel.Rect(), {corner.x, corner.y, size.x, size.y}, screen.GetRect(),
          {WidthFor(options), rows * OptionHeight + 2 * Style::Tight});

    auto list = panel.List(OptionHeight);
    list->createRow = [&dropdown](Transform& content) { return MakeOptionRow(content, dropdown); };
    list->bindRow = [](GameObject& row, int option) { row.GetComponent<OptionRow>()->Show(option); };
    stack->Arrange();
    if (float(options.size()) * OptionHeight <= list->GetGameObject().GetComponent<RectTransform>()->GetRect().height)
        list->content->SetSizeDelta({0, 0});   // no scrollbar needs room
    list->SetCount(int(options.size()));
    list->ScrollTo(dropdown.Value());
    return &panel.Object();
}

}
