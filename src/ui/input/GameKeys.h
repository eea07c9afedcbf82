#pragma once
#include "core/texts/IText.h"
#include "engine/input/KeyCode.h"
#include <span>

namespace game {

class ServiceContainer;
class TextService;

/// What a single key does. The handlers of `KeyboardInput` and the key hints read the same table.
enum class KeyHintAction : std::uint8_t {
    Back,
    NextDecoration,
    PreviousDecoration,
    NextFish,
    PreviousFish,
    NextLamp,
    PreviousLamp,
    ToggleGroundView,
    ToggleTank,   ///< glass and lamps
    Knock,
    Feed,
    NextPlace,   ///< of the room
    PreviousPlace,
    MoveOrTurn,   ///< what the gizmo does with a decoration
    Observe,      ///< held: on a dive
};

/// Keys that do one thing together. Those of a movement are three pairs of opposite directions.
enum class KeyGroup : std::uint8_t {
    Shift,                ///< held: the opposite of what a tool or a movement key does
    DecorationMovement,   ///< back and forward, right and left, down and up
    WalkMovement,         ///< forward and back, left and right, up and down
    SwimMovement,         ///< the same
    DecorationDeletion,
    FishDeletion,
};

namespace GameKeys {

engine::KeyCode KeyFor(KeyHintAction action);
std::span<const engine::KeyCode> KeysOf(KeyGroup group);

/// Has all texts name the letter keys as the player's keyboard does: `{Control.LetterW}` is what stands in the place of the American W.
void FollowLayout(TextService& texts);

/// What stands on the key. Empty for those that only have a sign.
Text LabelOf(engine::KeyCode key, ServiceContainer& context);
/// The six keys of a movement as they lie on the keyboard; otherwise the label of the first key.
Text LabelOf(KeyGroup group, ServiceContainer& context);

}

}
