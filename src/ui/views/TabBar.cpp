#include "ui/views/TabBar.h"

namespace game {

using namespace engine;

struct TabBar::TabView final : HoverView {
    TabBar* owner = nullptr;
    int index = 0;
    Ref<Button> button;
    Ref<TextLabel> caption;
    Ref<GameObject> mark;   ///< active while the tab is shown

    void OnClick() {
        auto tab = index;   // the handler may replace the tabs
        auto bar = Ref(owner);
        if (bar->clicked) bar->clicked(tab);
        bar->Select(tab);
    }
    void Show(bool isSelected) const {
        mark->SetActive(isSelected);
        caption->SetColor(isSelected ? Style::Ink : Style::SoftInk);
    }
};

Ref<TabBar> TabBar::AddTo(const Box& at, TabLook look) {
    auto isFramed = look == TabLook::Segments;
    auto row = at.Row({.spacing = isFramed ? 2 : Style::Medium, .padding = isFramed ? 4.0f : 0});
    if (isFramed) row.Surface(Style::Field, Style::ControlRadius);
    auto bar = row.Add<TabBar>();
    bar->look_ = look;
    return bar;
}

void TabBar::SetTabs(const std::vector<Tab>& tabs) {
    for (auto& tab : tabs_) Object::Destroy(&tab->GetGameObject());
    tabs_.clear();
    for (auto& tab : tabs) {
        tabs_.push_back(AddTab(tab));
        tabs_.back()->index = int(tabs_.size()) - 1;
    }
    Select(0);
}

Ref<TabBar::TabView> TabBar::AddTab(const Tab& tab) {
    constexpr float UnderlineHeight = 3;
    auto isFramed = look_ == TabLook::Segments;
    auto part = Box(GetGameObject()).Row({.packing = 0.5f, .extent = {.height = isFramed ? 36 : Style::ControlHeight}});
    part.Surface(Color::clear);
    part.Object().GetComponent<Stack>()->left = part.Object().GetComponent<Stack>()->right = isFramed ? Style::Medium : 2;
    auto view = part.Add<TabView>();
    view->owner = this;
    view->hoverText = tab.hint;

    auto mark = part.Part("Mark");
    mark.Object().GetComponent<LayoutElement>()->ignored = true;
    if (isFramed) mark.Rect().Stretch();
    else {
        mark.Rect().SetPivot({0.5f, 0});
        mark.Rect().SetAnchors({0, 0}, {1, 0});
        mark.Rect().SetSizeDelta({0, UnderlineHeight});
    }
    mark.Surface(isFramed ? Style::Track : Style::Accent, isFramed ? Style::ControlRadius - 4 : UnderlineHeight / 2)->raycastTarget = false;
    view->mark = &mark.Object();

    view->caption = part.Label(isFramed ? TextLook::Caption : TextLook::Heading);
    view->caption->Show(tab.caption);
    view->button = part.Add<Button>();
    view->button->group = part.Add<CanvasGroup>();
    view->button->SetTargetGraphic(part.Object().GetComponent<Image>());
    view->button->onClick.Add(Bind<&TabView::OnClick>(view.Get()));
    return view;
}

void TabBar::Select(int tab) {
    selected_ = tab;
    for (auto& view : tabs_) view->Show(view->index == tab);
}

void TabBar::SetInteractable(int tab, bool isInteractable) { tabs_.at(std::size_t(tab))->button->SetInteractable(isInteractable); }

}
