#include "ui/lists/FilterGroups.h"
#include "core/texts/LocalizedText.h"
#include "ui/panels/HoverView.h"

namespace game {

using namespace engine;

/// The switch for one kind.
struct FilterGroups::Word final : HoverView {
    FilterGroups* owner = nullptr;
    Ref<KindSet> group;
    ItemKind kind{};
    Ref<TextButton> button;

    void OnClick() { owner->OnClicked(*this); }
    /// Only where kinds are left out, the others stand out.
    void Show(bool leavesOut) const {
        const bool isLit = leavesOut && group->Contains(kind);
        auto surface = As<Image>(button->TargetGraphic());
        surface->SetColor(isLit ? Style::Lit : leavesOut ? Color::clear : Style::Fill);
        surface->look.border = isLit ? Style::ChosenEdge : Style::Line;
        button->label->SetColor(isLit ? Style::Accent : leavesOut ? Style::SoftInk : Style::Ink);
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
    constexpr float Height = 30, Padding = 8;   // open filters leave room for the list
    auto button = Box(GetGameObject()).Action({}, ButtonLook::Plain, {.height = Height});
    auto& object = button->GetGameObject();
    object.GetComponent<Image>()->look = {.radius = Height / 2, .border = Style::Line};
    object.GetComponent<Stack>()->left = object.GetComponent<Stack>()->right = Padding;
    auto look = button->label->GetLook();
    look.fontSize = Style::CaptionSize;
    button->label->SetLook(look);
    button->label->Show(LocalizedText::Create(KindLabel(kind).Label(), Context()));
    auto word = object.AddComponent<Word>();
    word->owner = this;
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

FilterGroups::Groups FilterGroups::PeersOf(const KindSet& group) const {
    Groups peers;
    for (auto& other : groups_) {
        const bool isAlternative = !KindSet::IsPrimary(group.Group()) && !KindSet::IsPrimary(other->Group());
        if (other.Get() == &group || isAlternative) peers.push_back(other);
    }
    return peers;
}

bool FilterGroups::LeavesOut(const Groups& groups) {
    return std::ranges::any_of(groups, [](auto& group) { return std::size_t(group->Kinds().Count()) < group->Allowed().size(); });
}

void FilterGroups::OnClicked(const Word& word) {
    const auto peers = PeersOf(*word.group);
    int chosen = 0;
    for (auto& group : peers) chosen += group->Kinds().Count();
    const bool isChosen = word.group->Contains(word.kind);

    isSwitching_ = true;
    if (!LeavesOut(peers)) {
        for (auto& group : peers) group->ClearAll();
        word.group->Add(word.kind);
    } else if (!isChosen) word.group->Add(word.kind);
    else if (chosen > 1) word.group->Remove(word.kind);
    else
        for (auto& group : peers) group->SelectAll();
    isSwitching_ = false;
    OnKindsChanged();
}

void FilterGroups::OnKindsChanged() {
    if (isSwitching_) return;
    ShowKinds();
    if (changed) changed();
}

void FilterGroups::ShowKinds() {
    for (auto& word : words_) word->Show(LeavesOut(PeersOf(*word->group)));
    if (Alive(fold_))
        fold_->GetGameObject().GetComponentInChildren<TextGraphic>()->SetColor(LeavesOut(groups_) ? Style::Accent : Style::SoftInk);
}

void FilterGroups::Arrange() {
    constexpr float Gap = 4;
    auto& rect = *GetGameObject().GetComponent<RectTransform>();
    auto width = rect.GetRect().width;
    Vector2 corner;
    float height = 0;
    const KindSet* group = nullptr;
    for (auto& word : words_) {
        auto& part = *word->GetGameObject().GetComponent<RectTransform>();
        auto size = Vector2(word->GetGameObject().GetComponent<Stack>()->PreferredSize(0).x, part.SizeDelta().y);
        size.x = std::min(size.x, width);
        const bool isApart = word->group.Get() != group && (!group || KindSet::IsPrimary(group->Group()));
        if (corner.x > 0 && (corner.x + size.x > width || isApart)) corner = {0, corner.y + size.y + Gap};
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
