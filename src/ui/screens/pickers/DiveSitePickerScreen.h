#pragma once
#include "ui/picking/GamePickerRequest.h"
#include "ui/picking/ListPickerScreen.h"
#include "ui/screens/pickers/DiveSiteCardView.h"

namespace game {

/// The game's dive sites in the player's order, with what can be done with each. A click on a row selects its site, and another one
/// chooses it.
class DiveSitePickerScreen final : public ListPickerScreen<DiveSite, DiveSite, GamePickerRequest<DiveSite>> {
public:
    // Parts of the prefab
    Ref<DiveSiteCardView> card;
    Ref<TextButton> newButton;
    Ref<TextButton> loadButton;   ///< adds a site from a file

    static void Build(engine::GameObject& object);

    void Refresh() override;
    void Select(const Ref<DiveSite>& site) override;

protected:
    Ref<DiveSite> GetPresent() const override;
    void OnRowClicked(const Ref<DiveSite>& site) override;

private:
    bool CanMove(const Ref<DiveSite>& site, const Ref<DiveSite>& target) const;
    void Move(const Ref<DiveSite>& site, const Ref<DiveSite>& target, Placement place);
    void Run(DiveSiteAction action, const Ref<DiveSite>& site);
    void OnNew();
    void OnLoad();
    /// Selects a site that the game has just got.
    void ShowAdded(const Ref<DiveSite>& site);
};

}
