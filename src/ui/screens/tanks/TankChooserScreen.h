#pragma once
#include "ui/picking/ListPickerScreen.h"
#include "ui/picking/TankRequests.h"
#include "ui/screens/tanks/TankCardView.h"
#include "ui/views/TabBar.h"

namespace game {

class UiService;

/// The player's tanks, those that come with the game, and those from the Workshop, with what can be done with each. A click on a row
/// selects its tank, and another one chooses it.
class TankChooserScreen final : public ListPickerScreen<ITank, ITank, TankChooserRequest> {
public:
    // Parts of the prefab
    Ref<engine::GameObject> ground;   ///< hides the scene at the start of a game, before a tank is shown
    Ref<TabBar> tabs;
    Ref<TankCardView> card;
    Ref<TextButton> newButton;
    Ref<HoverView> newHint;
    Ref<TextButton> loadButton;   ///< adds a tank from a file
    Ref<HoverView> loadHint;
    Ref<TextButton> searchButton;   ///< looks for new subscriptions
    Ref<TextButton> workshopButton;
    Ref<TextLabel> workshopHint;

    static void Build(engine::GameObject& object);

    void Refresh() override;
    void Select(const Ref<ITank>& tank) override;

protected:
    bool AllowsClosing() override;
    std::vector<Ref<ITank>> LoadItems() const override { return Request().ListTanks(tab_); }
    Ref<ITank> GetPresent() const override;
    void OnRowClicked(const Ref<ITank>& tank) override;

private:
    void ShowTabs();
    void ShowTab(TankTab tab);
    void ShowButtons();
    void ShowRoomForNew();

    bool CanMove(const Ref<ITank>& tank, const Ref<ITank>& target) const;
    void Move(const Ref<ITank>& tank, const Ref<ITank>& target, Placement place);
    void Run(TankAction action, const Ref<ITank>& tank);
    void OnCopied(const Ref<ITank>& tank, const Ref<ITank>& copy);

    void OnNew();
    void OnLoad();
    void OnSearch();
    void OnWorkshop();

    TankTab tab_ = TankTab::Own;
    std::vector<TankTab> shownTabs_;
};

}
