#pragma once
#include "ui/actions/Refusal.h"
#include "ui/screens/breeding/WorkshopPage.h"

namespace game {

/// The player drags two species to the places of the parents and gets their child, with its brothers and sisters. What pleases is kept.
class PairComposerPanel final : public WorkshopPage<ParentSlotView> {
public:
    // Parts of the prefab
    Ref<TextButton> keepButton;   ///< leads to the kept breeds once the child is one of them

    /// Called when the player wants to see a breed among the kept ones. Must not be empty.
    std::function<void(const Ref<BredSpeciesLink>& breed)> showKept;

    static Ref<PairComposerPanel> AddTo(const Box& page);
    /// The breed is shown first; it may be null.
    void Open(const Ref<IGameState>& game, const Ref<BredSpeciesLink>& breed);
    /// Shows a breed with its parents. Null empties both places.
    void Compose(const Ref<BredSpeciesLink>& breed);
    /// To be called after the kept breeds have changed.
    void ShowActions();

private:
    using Neighbour = std::optional<TypedValue> (FishData::*)() const;

    bool IsKept() const;
    /// Why the species can't be crossed with the one in the other place, or nothing if it can.
    Refusal FindRefusal(const SpeciesLink& species, const ParentSlotView& other) const;
    void OnParentsChanged();
    void ShowChild(const Ref<BredSpeciesLink>& breed);
    /// Shows whether the series goes on in this direction.
    void ShowArrow(engine::Button& arrow, Neighbour neighbour) const;
    void OnPrevious() { Step(&FishData::PreviousInSeries); }
    void OnNext() { Step(&FishData::NextInSeries); }
    void Step(Neighbour neighbour);
    void OnKeep();

    WeakRef<IGameState> game_;
};

}
