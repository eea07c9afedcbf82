/*
 * Keeps options and the index of the chosen one, and opens a list made by `createList` over a
 * blocker that takes the presses beside it. Choosing, cancelling, pressing the blocker and
 * disabling all close it through `Hide`.
 */
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"

namespace engine {

namespace {

/// Lies behind an open list and closes it at a press.
class DropdownBlocker : public Component, public IPointerDownHandler, public IPointerShield {
public:
    WeakRef<Dropdown> owner;
    void OnPointerDown(const PointerEvent& /*event*/) override {
        if (auto dropdown = owner.Lock()) dropdown->Hide();
    }
};

}

void Dropdown::ClearOptions() {
    options_.clear();
    Set(0, false);
}

void Dropdown::AddOptions(const std::vector<std::string>& options) {
    options_.insert(options_.end(), options.begin(), options.end());
    // Sets the same value again to refresh the caption: the first options added to an empty
    // dropdown show the one at 0.
    Set(value_, false);
}

void Dropdown::Set(int value, bool notify) {
    // Of three options, 5 chooses 2. Without options the upper bound is 0 instead of -1, which
    // `clamp` needs.
    value = std::clamp(value, 0, std::max(int(options_.size()) - 1, 0));
    bool changes = value != value_;
    value_ = value;
    if (Alive(captionText)) captionText->SetText(options_.empty() ? "" : options_[std::size_t(value)]);
    if (changes && notify) onValueChanged.Raise(value);
}

void Dropdown::Show() {
    auto canvas = GetGameObject().GetComponentInParent<Canvas>();
    if (IsExpanded() || !canvas || !createList || !IsInteractable()) return;
    list_ = createList(*this, canvas->GetTransform());
    // Uses the list's own parent, as `createList` may have put it on another layer. The list must
    // then move to the end to lie in front of the blocker.
    blocker_ = CreateBlocker(*list_->GetTransform().Parent());
    list_->GetTransform().SetAsLastSibling();
}

void Dropdown::Hide() {
    // The copy outlives the field, which is cleared before the overridable `DestroyBlocker` runs.
    auto blocker = blocker_;
    Object::Destroy(list_);
    list_ = nullptr;
    blocker_ = nullptr;
    if (blocker) DestroyBlocker(blocker);
}

void Dropdown::Choose(int option) {
    // Listeners are notified while the list is still open.
    SetValue(option);
    Hide();
}

void Dropdown::OnPointerClick(const PointerEvent& event) {
    if (event.button == MouseButton::Left) Show();
}

void Dropdown::OnDisable() {
    Selectable::OnDisable();
    Hide();
}

Ref<GameObject> Dropdown::CreateBlocker(Transform& canvas) {
    auto blocker = New<GameObject>("Blocker", &canvas);
    blocker->AddComponent<RectTransform>()->Stretch();
    blocker->AddComponent<Image>()->SetColor(Color::clear);
    blocker->AddComponent<DropdownBlocker>()->owner = this;
    return blocker;
}

void Dropdown::DestroyBlocker(const Ref<GameObject>& blocker) { Object::Destroy(blocker); }

}
