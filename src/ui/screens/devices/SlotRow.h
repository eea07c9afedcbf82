#pragma once
#include "ui/screens/devices/PartView.h"

namespace game {

/// A place that is filled or free: what it holds, or a button that invites the player to fill it.
class InvitingPlace final : public HoverView {
public:
    std::function<void()> accepted;   ///< the player wants to fill it
    Text dropHint;                    ///< shown while something is dragged over it

    /// Takes the whole box.
    static Ref<InvitingPlace> AddTo(const Box& at, std::string_view invitationKey);

    /// Where what it holds is to be built.
    Box Content() const { return Box(*content_); }
    void ShowContent(bool isFilled) const;

    Text GetHoverText() const override;

private:
    void OnClicked();

    Ref<engine::GameObject> content_;
    Ref<engine::GameObject> invitation_;
};

/// One slot of a device. Its item can be clicked to choose another one, dragged to another slot of the same device, and taken out.
template <class Device, class Item> class SlotRow final : public ContextBehaviour {
public:
    using Facts = SlotFacts<Device, Item>;
    using Place = typename Facts::Place;

    /// The facts must outlive the row.
    static Ref<SlotRow> AddTo(const Box& at, const Facts& facts) {
        auto box = at.Card({.spacing = Style::Tight, .padding = Style::Small});
        auto row = box.template Add<SlotRow>(facts);
        row->inviting_ = InvitingPlace::AddTo(box, facts.emptyKey);
        row->part_ = PartView<Place>::AddTo(row->inviting_->Content(), facts.item, {.isItem = true, .isDraggable = bool(facts.swap)});
        row->inviting_->accepted = row->part_->clicked = [self = row.Get()] { self->Choose(); };
        if (facts.swap) row->TakeDrops(box);
        return row;
    }
    explicit SlotRow(const Facts& facts) : facts_(facts) {}

    /// Without an item, the slot is free.
    void Show(const Place& place) {
        place_ = place;
        const bool isFilled = place.position && !(facts_.isFree && facts_.isFree(*place.position));
        inviting_->ShowContent(isFilled);
        if (isFilled) part_->Show(place);
        else part_->Clear();
        if (!part_->handle) return;
        part_->handle->dragged = isFilled ? place.position : nullptr;
        part_->handle->name = isFilled ? facts_.item.name(place) : nullptr;
    }
    void MarkStale() { part_->MarkStale(); }

private:
    void Choose() {
        if (place_.Exists()) facts_.choose(Context().template Resolve<UiService>(), place_);
    }

    void TakeDrops(const Box& box) {
        auto target = DropTarget::AddTo(box, /*isRow=*/false);
        target->accepts = [this](const Ref<Shared>& dragged) {
            auto item = As<Item>(dragged);
            return item && item != place_.position && place_.Exists() && Has(*place_.record, item);
        };
        target->dropped = [this](const Ref<Shared>& dragged, Placement) {
            facts_.swap(*place_.record, place_.position, As<Item>(dragged));
        };
        inviting_->dropHint = LocalizedText::Create(facts_.dropKey, Context());
    }

    const Facts& facts_;
    Place place_;
    Ref<InvitingPlace> inviting_;
    Ref<PartView<Place>> part_;
};

}
