#include "ui/views/TabBar.h"

namespace game {

using namespace engine;

namespace {

struct Facts {
    float height;
    float sides;   ///< the padding to the left and the right
    TextLook text;
    Color normal, selected;   ///< of the text
};

const Facts& FactsOf(TabLook look) {
    static constexpr Facts Table[] = {
        {Style::ControlHeight, 2, TextLook::Heading, Style::SoftInk, Style::Ink},
        {36, Style::Medium, TextLook::Caption, Style::SoftInk, Style::Ink},
        {44, Style::Small, TextLook::Body, Style::Ink, Style::Accent},
    };
    return Table[std::size_t(look)];
}

/// Adds what shows that a tab is selected: a line below its text, or a surface behind it.
Ref<GameObject> AddMark(const Box& tab, TabLook look) {
    constexpr float UnderlineHeight = 3;
    auto mark = tab.Part("Mark");
    mark.Object().GetComponent<LayoutElement>()->ignored = true;
    if (look == TabLook::Words) {
        mark.Rect().SetPivot({0.5f, 0});
        mark.Rect().SetAnchors({0, 0}, {1, 0});
        mark.Rect().SetSizeDelta({0, UnderlineHeight});
        mark.Surface(Style::Accent, UnderlineHeight / 2)->raycastTarget = false;
    } else {
        mark.Rect().Stretch();
        mark.Surface(look == TabLook::Column ? Style::Chosen : Style::Track, Style::ControlRadius - 4)->raycastTarget = false;
    }
    return &mark.Object();
}

}

struct TabBar::TabView final : HoverView {
    TabBar* owner = nullptr;
    int index = 0;
    Ref<Button> button;
    Ref<TextGraphic> icon;   ///< may be missing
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
        auto& facts = FactsOf(owner->look_);
        auto& color = isSelected ? facts.selected : facts.normal;
        caption->SetColor(color);
        if (icon) icon->SetColor(color);
    }
};

Ref<TabBar> TabBar::AddTo(const Box& at, TabLook look) {
    auto isFramed = look == TabLook::Segments;
    auto tabs = look == TabLook::Column ? at.Column({.spacing = Style::Tight})
                                        : at.Row({.spacing = isFramed ? 2 : Style::Medium, .padding = isFramed ? 4.0f : 0});
    if (isFramed) tabs.Surface(Style::Field, Style::ControlRadius);
    auto bar = tabs.Add<TabBar>();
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
    auto& facts = FactsOf(look_);
    auto part = Box(GetGameObject()).Row({.packing = look_ == TabLook::Column ? 0 : 0.5f, .extent = {.height = facts.height}});
    part.Surface(Color::clear);
    part.Object().GetComponent<Stack>()->left = part.Object().GetComponent<Stack>()->right = facts.sides;
    auto view = part.Add<TabView>();
    view->owner = this;
    view->hoverText = tab.hint;
    view->mark = AddMark(part, look_);
    if (tab.icon != Icon::None) view->icon = part.Symbol(tab.icon);
    view->caption = part.Label(facts.text);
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
