#pragma once
#include "state/target/TargetRef.h"
#include "ui/controllers/Controller.h"
#include "ui/controllers/TargetController.h"
#include "ui/panels/TankDetailsRequest.h"

namespace game {

class CareController;
enum class UiMode : std::uint8_t;

/// What the game's action bars offer for what the player is looking at. The numbers are fixed.
enum class ItemAction : std::uint8_t {
    Ground,
    Decorations,
    Dressing,
    Fish,
    Lighting,
    Edit,
    Tanks,
    View,
    Options,
    Help,
    Walls,
    Room,
    Breeding,
    // Looking after the water
    Care,
    WaterHistory,
    WaterValues,
    Filters,
    Devices,
    Inhabitants,
    CleanGlass,
    CleanDecorations,
    // Diving
    Swim,
};

/// Runs the actions: each switches to a mode of the screens, or opens a screen, or cleans the tank.
class ItemActions final : public Controller {
public:
    /// The arguments must outlive the actions.
    ItemActions(const ControllerParts& parts, TankController& tanks, CareController& care)
        : Controller(parts), tanks_(tanks), care_(care) {}

    /// What stands on the button. An unknown action is "Unknown".
    Text Caption(ItemAction action) const;
    /// What appears while the pointer rests on it: what it does, or why it isn't available. An unknown action has none.
    Text Hint(ItemAction action, const TargetRef& target) const;
    static bool IsAvailable(ItemAction action, const TargetRef& target);

    /// Returns nothing for the actions that open a screen, and in a staged game that looks at nothing.
    static std::optional<UiMode> ModeFor(ItemAction action, const IGameState& game);
    /// Returns whether the screens are in the action's mode, or in an editor that opens from it.
    bool IsActive(ItemAction action) const;

    /// In the action's own mode, goes back from there. `done` gets whether the screens have changed their mode, and false for an
    /// action that can do nothing. It is not called for the actions that open a screen.
    void Run(ItemAction action, const std::function<void(bool isDone)>& done = {});

private:
    struct Facts;
    /// Returns null for an unknown action.
    static const Facts* FactsOf(ItemAction action);

    void ChooseTank() { tanks_.Choose(); }
    void OpenOptions();
    void OpenHelp();
    void OpenBreeding();
    template <DetailsPage page, WaterView water = WaterView::Values> void OpenDetails();
    void CleanGlass();
    void CleanDecorations();

    TankController& tanks_;
    CareController& care_;
};

}
