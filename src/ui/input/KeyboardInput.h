#pragma once
#include "api/IGameControls.h"
#include "api/ITally.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/LampController.h"
#include "ui/input/GameKeys.h"
#include "ui/service/UiService.h"

namespace game {

/// What the player's keys do in each mode of the screens. No key acts while a screen is open, something is dragged, or the player types.
/// Going back with Escape is `UiService::StepBack`.
class KeyboardInput final : public virtual Shared {
public:
    /// The selections that the arrow keys step through.
    struct Selections {
        Ref<FishController> fish;
        Ref<DecorationController> decorations;
        Ref<LampController> lamps;
    };

    /// Listens to the frames from now on. The service must outlive the object.
    KeyboardInput(UiService& ui, ServiceContainer& context, Selections selections);

    /// Held, it reverses the movement keys and the tools.
    static bool AnyShiftHeld();
    /// Whether the gizmo can move or turn the decoration, which may be null.
    static bool IsOffered(GizmoOption gizmo, const Decoration* decoration);

private:
    /// The keys of some modes.
    struct ModeKeys {
        bool (*isMode)(UiMode);
        void (KeyboardInput::*handle)();
    };
    static const ModeKeys Modes[];

    void OnFrame();
    bool KeysAct() const;

    void HandleTankKeys();
    void HandleGroundKeys();
    void HandleDecorationKeys();
    void HandleFishKeys();
    void HandleLampKeys();
    void HandleActivityKeys();
    void HandleDiveKeys();
    void ToggleTank();

    void SwitchGizmo(const Decoration& decoration);
    void MoveDecoration(Decoration& decoration);
    void MoveCamera(KeyGroup keys, CommandStatus (IGameControls::*step)(const StepCommand&), void (ITally::*counted)());

    IGameControls& Controls() const { return context_.Resolve<IGameControls>(); }

    UiService& ui_;
    ServiceContainer& context_;
    const Selections selections_;
};

}
