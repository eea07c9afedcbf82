#include "ui/lists/FilterGroups.h"
#include "core/texts/LocalizedText.h"
#include "ui/panels/HoverView.h"

namespace game {

using namespace engine;

/// The switch for one kind.
struct FilterGroups::Word final : HoverView {
    Ref<KindSet> group;
    ItemKind kind{};
    Ref<TextButton> button;

    void OnClick() { group->Contains(kind) ? void(group->Remove(kind)) : void(group->Add(kind)); }
    void Show() const {
        auto isChosen = group->Contains(kind);
        button->TargetGraphic()->SetColor(isChosen ? Style::Fill : Color::clear);
        button->label->SetColor(isChosen ? Style::Ink : Style::SoftInk);
    }
};

Ref<FilterGroups> FilterGroups::AddTo(const Box& at) { return at.Part("Filters", {.height = 1}).Add<FilterGroups>(); }

void FilterGroups::SetGroups(const Groups& groups) {
    OnDisable();
    for (auto& word : words_) Object::Destroy(&word->GetGameObject());
    words_.clear();
    groups_ = groups;
    for (auto& group : groups_)
        for (auto kind : group->Allowed()) words_.push_back(AddWord(group, kind));
    if (IsActiveAndEnabled()) OnEnable();
}

Ref<FilterGroups::Word> FilterGroups::AddWord(const Ref<KindSet>& group, ItemKind kind) {
    constexpr float Height = 36;
    auto button = Box(GetGameObject()).Action({}, ButtonLook::Plain, {.height = Height});
    auto& object = button->GetGameObject();
    object.GetComponent<Image>()->look = {.radius = Height / 2, .border = Style::Line};
    object.GetComponent<Stack>()->left = object.GetComponent<Stack>()->right = Style::Small;
    auto look = button->label->GetLook();
    look.fontSize = Style::CaptionSize;
    button->label->SetLook(look);
    button->label->Show(LocalizedText::Create(KindLabel(kind).Label(), Context()));
    auto word = object.AddComponent<Word>();
    word->group = group;
    word->kind = kind;
    word->button = button;
    word->hoverText = LocalizedText::Create(group->Title(), Context());
    button->onClick.Add(Bind<&Word::OnClick>(word.Get()));
    object.SetActive(!isFolded_);
    return word;
}

/// Finds its text when the pointer is over it, since prefabs are built before they have a context.
struct FoldHint final : HoverView {
    Text GetHoverText() const override { return LocalizedText::Create("Sort.Filter", Context()); }
};

void FilterGroups::AddFold(const Box& at) {
    fold_ = at.IconAction(Icon::Sliders);
    fold_->GetGameObject().AddComponent<FoldHint>();
    fold_->onClick.Add(Bind<&FilterGroups::ToggleFold>(this));
    ToggleFold();
}

void FilterGroups::ToggleFold() {
    isFolded_ = !isFolded_;
    for (auto& word : words_) word->GetGameObject().SetActive(!isFolded_);
}

Ref<StatusRule> FilterGroups::BuildRule() const {
    if (groups_.empty()) return {};
    KindFilter::Rules required, others;
    for (auto& group : groups_) (KindSet::IsPrimary(group->Group()) ? required : others).push_back(group->Describe());
    if (required.empty()) return KindFilter::Any(std::move(others));
    if (!others.empty()) required.push_back(KindFilter::Any(std::move(others)));
    return KindFilter::All(std::move(required));
}

void FilterGroups::OnEnable() {
    for (auto& group : groups_) group->Kinds().Changes().Add(Bind<&FilterGroups::OnKindsChanged>(this));
    ShowKinds();
}

void FilterGroups::OnDisable() {
    for (auto& group : groups_) group->Kinds().Changes().Remove(Bind<&FilterGroups::OnKindsChanged>(this));
}

void FilterGroups::OnKindsChanged() {
    ShowKinds();
    if (changed) changed();
}

void FilterGroups::ShowKinds() {
    for (auto& word : words_) word->Show();
    if (!Alive(fold_)) return;
    const bool leavesOut = !std::ranges::all_of(words_, [](auto& word) { return word->group->Contains(word->kind); });
    fold_->GetGameObject().GetComponentInChildren<TextGraphic>()->SetColor(leavesOut ? Style::Accent : Style::SoftInk);
}

void FilterGroups::Arrange() {
    constexpr float Gap = Style::Tight;
    auto& rect = *GetGameObject().GetComponent<RectTransform>();
    auto width = rect.GetRect().width;
    Vector2 corner;
    float height = 0;
    const KindSet* group = nullptr;
    for (auto& word : words_) {
        auto& part = *word->GetGameObject().GetComponent<RectTransform>();
        auto size = Vector2(word->GetGameObject().GetComponent<Stack>()->PreferredSize(0).x, part.SizeDelta().y);
        size.x = std::min(size.x, width);
        if (corner.x > 0 && (corner.x + size.x > width || word->group.Get() != group)) corner = {0, corner.y + size.y + Gap};
        group = word->group.Get();
        part.SetPivot({0, 1});
        part.SetAnchors({0, 1}, {0, 1});
        part.SetSizeDelta(size);
        part.SetAnchoredPosition({corner.x, -corner.y});
        corner.x += size.x + Gap;
        height = corner.y + size.y;
    }
    if (isFolded_) height = 0;
    auto element = GetGameObject().GetComponent<LayoutElement>();
    if (element->preferred.y == height) return;
    element->preferred.y = height;
    Stack::MarkLayoutChanged(GetGameObject());
}

}
