/*
 * Builds and feeds the widgets that device panels and slot rows have in common, without knowing
 * what they show. `Build` comes first and makes just the widgets that the layout asks for; the
 * optional ones stay null otherwise and are tested before use. Changes don't redraw at once:
 * observed values call `MarkStale`, and the next `LateUpdate` calls `Refresh` of the derived view.
 * `Observe` swaps the subscriptions when another place is followed, and `Release` drops them along
 * with the hosts and sources of the widgets.
 */
#include "ui/screens/devices/PartView.h"
#include "engine/ui/canvas/Image.h"
#include "scenes/catalogue/entries/SceneEntry.h"
#include "ui/panels/PanelTracker.h"
#include "ui/panels/UiManager.h"

namespace game {

using namespace engine;

/// Adds a gauge that is headed by a word in place of a number. Its tint is larger than itself.
static Ref<ValueKindGauge> AddCondition(const Box& at) {
    auto room = at.Column({.spacing = 0});
    auto stack = room.Object().GetComponent<Stack>();
    // The padding leaves room for the tint, which would otherwise reach over the neighbouring
    // parts.
    stack->left = stack->right = Style::Small;
    stack->top = stack->bottom = Style::Tight;
    return ValueKindGauge::AddTo(room, /*showsEnds=*/false, /*isNarrow=*/true);
}

Text PartName::GetHoverText() const { return hint && !Context().Resolve<UiManager>().IsBlocking() ? hint() : nullptr; }

void PartViewBase::Build(const Box& at, const Look& look, const Layout& layout) {
    BuildHead(at, look, layout.hasPower);
    if (layout.hasNote) note_ = at.Paragraph(TextLook::Caption);
    // A device has its gauge here, across the full width. An item gets it further down, beside its
    // icons.
    if (layout.hasCondition && !look.isItem) condition_ = AddCondition(at);
    for (std::size_t i = 0; i < layout.editors; ++i) editors_.push_back(ValueEditor::AddTo(at));
    // Without buttons, `captions_` and `signs_` stay null, and `AddButton` must not be called.
    // `PartView::AddTo` keeps to this: it asks for the row whenever there are buttons or the part
    // is an item.
    if (!layout.hasButtons) return;

    auto row = at.Row({.spacing = Style::Tight});
    auto wide = row.Column({.spacing = 0, .extent = {.width = 1, .grow = 1}});
    captions_ = &wide.Object();
    signs_ = &row.Row({.spacing = 0}).Object();
    if (!look.isItem) return;
    // The details button of an item joins its other icons. For a device, `BuildHead` has already
    // made a place for it in the head.
    details_ = signs_;
    if (layout.hasCondition) condition_ = AddCondition(wide);
    for (std::size_t i = 0; i < layout.switches; ++i) switches_.push_back(FlagToggleView::AddTo(wide));
}

void PartViewBase::BuildHead(const Box& at, const Look& look, bool hasPower) {
    constexpr float DevicePicture = 52, ItemPicture = 40, ItemHeight = 52;
    auto head = at.Row({.spacing = Style::Tight});
    if (look.isDraggable) handle = DragSource::AddTo(head);

    std::optional<Box> title;
    if (look.isItem) {
        auto button = head.Action({}, ButtonLook::Quiet, {.width = 1, .height = ItemHeight, .grow = 1});
        // The picture and the name that are added to the button below take the place of its own
        // label.
        button->label->GetGameObject().SetActive(false);
        auto stack = button->GetGameObject().GetComponent<Stack>();
        stack->left = stack->right = Style::Tight;
        stack->packing = 0;
        button->onClick.Add(Bind<&PartViewBase::OnNameClicked>(this));
        title.emplace(button->GetGameObject());
    } else title = head.Row({.extent = {.width = 1, .grow = 1}});
    hover_ = title->Add<PartName>();

    const float size = look.isItem ? ItemPicture : DevicePicture;
    picture_ = title->Part("Picture", {.width = size, .height = size}).Add<RawImage>();
    picture_->radius = Style::SmallRadius;
    // Lets the pointer through to the title behind the picture, so that clicking and hovering work
    // there too.
    picture_->raycastTarget = false;
    name_ = title->Paragraph(look.isItem ? TextLook::Body : TextLook::Heading, {}, {.width = 1, .grow = 1});
    if (!look.isItem) details_ = &head.Row({.spacing = 0}).Object();
    if (!hasPower) return;
    power_ = FlagToggleView::AddTo(head);
    power_->label->GetGameObject().SetActive(false);   // switches of devices have no name
}

void PartViewBase::OnNameClicked() {
    Context().Resolve<PanelTracker>().Interact();
    if (clicked) clicked();
}

Ref<ActionButtonView> PartViewBase::AddButton(bool hasCaption) const {
    if (hasCaption) return ActionButtonView::AddTo(Box(*captions_), ActionButtonLook::Row);
    return ActionButtonView::AddTo(Box(*signs_), ActionButtonLook::Icon);
}

Ref<ActionButtonView> PartViewBase::AddDetailsButton() const { return ActionButtonView::AddTo(Box(*details_), ActionButtonLook::Icon); }

void PartViewBase::ShowHead(const Text& name, const CatalogueData* entry) const {
    name_->Show(name);
    // The cast gives null for a null entry as well, so a part without an entry and one whose entry
    // has no picture both hide the image.
    auto pictured = dynamic_cast<const IPictured*>(entry);
    picture_->SetTexture(pictured ? pictured->GetPicture(0) : nullptr);
    SetShown(*picture_, bool(pictured));
}

void PartViewBase::Observe(std::function<void(const RowObserver& observe)> name) {
    const Handler<> handler = Bind<&PartViewBase::MarkStale>(this);
    // The old function has to run before it is replaced, as it alone knows what it attached to;
    // otherwise the former place would go on marking this view stale. The handler is bound to the
    // same method and object both times, so that it can be found again for removal. An empty
    // function just detaches.
    if (observed_) observed_(RowObserver(handler, false));
    observed_ = std::move(name);
    if (observed_) observed_(RowObserver(handler, true));
}

void PartViewBase::LateUpdate() {
    if (!isStale_) return;
    // Cleared before the refresh, so that a change raised during it leads to another refresh in
    // the next frame and isn't lost.
    isStale_ = false;
    Refresh();
}

void PartViewBase::Release() {
    Observe({});
    for (auto& editor : editors_) editor->SetHost({});
    for (auto& view : switches_) view->SetSource({});
    if (power_) power_->SetSource({});
    if (condition_) condition_->Bind({});
}

}
