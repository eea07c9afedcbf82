#pragma once
#include "api/IGameControls.h"
#include "api/ITally.h"
#include "ui/input/KeyPresses.h"
#include "ui/service/UiService.h"

namespace game {

/// What the player's keys do in each mode of the screens. No key acts while a screen is open, something is dragged, or the player types.
/// Going back with Escape is `UiService::StepBack`.
class KeyboardInput final : public virtual Shared {
public:
    /// Listens to the frames from now on. The service must outlive the object.
    KeyboardInput(UiService& ui, ServiceContainer& context);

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
    void OnLabelsChanged();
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
    /// `controller` moves the walker or the diver.
    template <class Controller> void MoveCamera(KeyGroup keys, Controller& controller, void (ITally::*counted)());

    UiService& ui_;
    ServiceContainer& context_;
    KeyPresses presses_;
};

}
