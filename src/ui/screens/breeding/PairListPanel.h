#pragma once
#include "ui/screens/breeding/WorkshopPage.h"

namespace game {

/// The breeds that the player has kept, in the player's own order. The selected one is shown with its parents.
class PairListPanel final : public WorkshopPage<ShownParentView> {
public:
    // Parts of the prefab
    Ref<TextButton> removeButton;
    Ref<TextButton> composeButton;

    /// Called when the player wants to continue with a breed's parents. Must not be empty.
    std::function<void(const Ref<BredSpeciesLink>& breed)> compose;

    static Ref<PairListPanel> AddTo(const Box& page);
    void Open(const Ref<IGameState>& game);
    /// Also scrolls to the breed. One that isn't kept counts as none.
    void Select(const Ref<SpeciesLink>& breed);
    /// To be called after the kept breeds have changed.
    void Reload();

private:
    void Show(const Ref<BredSpeciesLink>& breed);
    bool CanMove(const Ref<SpeciesLink>& breed, const Ref<SpeciesLink>& target) const;
    void OnRemove();
    void Remove(const Ref<BredSpeciesLink>& breed);
    void OnCompose();

    WeakRef<IGameState> game_;
};

}
