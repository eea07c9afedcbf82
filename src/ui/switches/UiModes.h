#pragma once
#include "api/kinds/UiMode.h"
#include <optional>

namespace game {

class IGameState;

/// What a mode is for. Each target of the player has modes of its own in these roles.
enum class ModeRole : std::uint8_t {
    None,
    Home,
    Main,
    Ground,
    Decorations,
    Dressing,
    Fish,
    Lighting,
    WallBackgrounds,
    Room,
    Idle,           ///< at home, without the player
    Activity,       ///< watching the scene
    ActivityStep,   ///< the same without buttons
    Extra,
};

/// What the modes of the screens have to do with each other, and with what the player is looking at:
///
///     UiModes::RoleOf(mode) == ModeRole::Fish
///     UiModes::For(ModeRole::Fish, game)
namespace UiModes {

ModeRole RoleOf(UiMode mode);

// The mode for a role in the game, which may be null: that counts as a free game.
UiMode HomeFor(const IGameState* game);
/// Returns nothing in a staged game that looks at nothing.
std::optional<UiMode> MainFor(const IGameState* game);
/// The main mode from which the editors of the player's own tanks open.
UiMode MainBaseFor(const IGameState* game);
UiMode IdleFor(const IGameState* game);
UiMode ActivityFor(const IGameState* game);
/// The editor of one kind of thing.
UiMode EditorFor(ModeRole editor, const IGameState* game);

// Steps
/// Returns where the player gets by going back: from an editor to its main mode, from there home. A home stays.
UiMode Back(UiMode mode, const IGameState* game);
/// Returns the mode that follows when the player does nothing: buttons disappear, or the home becomes idle.
UiMode NextStep(UiMode mode, const IGameState* game);
/// Returns the mode that follows when the player is active again. Others stay.
UiMode LeaveTransient(UiMode mode);

// Groups
bool IsHome(UiMode mode);
bool IsMainBase(UiMode mode);
/// The editors, and the main modes from which they open.
bool IsMainGroup(UiMode mode);
/// The same without the main modes of the player's own tanks.
bool IsSubGroup(UiMode mode);
/// Everywhere at a dive site.
bool IsDive(UiMode mode);
/// The main modes of dive sites.
bool IsAnyDiveMain(UiMode mode);
bool IsOtherDiveMain(UiMode mode);
bool IsSecondDiveMain(UiMode mode);
/// Everywhere in a stage.
bool IsStage(UiMode mode);
/// The stored tank of a stage.
bool IsStageTank(UiMode mode);
bool IsStageTankCore(UiMode mode);
bool IsStageTankHome(UiMode mode);
/// Home, main and watching, in a staged game.
bool IsPrimary(UiMode mode);
/// The same in a free game, and the extra mode.
bool IsPlainCore(UiMode mode);
/// Modes that end as soon as the player does something.
bool IsTransient(UiMode mode);
bool IsNotActivity(UiMode mode);
bool IsSettled(UiMode mode);
bool IsExtra(UiMode mode);
bool IsGround(UiMode mode);
bool IsNotGround(UiMode mode);
bool IsDecorations(UiMode mode);
/// What a stage has in store.
bool IsOtherDecorations(UiMode mode);
bool IsAnyDecorations(UiMode mode);
bool IsDressing(UiMode mode);
bool IsFish(UiMode mode);
bool IsAnyFish(UiMode mode);
bool IsLighting(UiMode mode);
bool IsWallBackgrounds(UiMode mode);
bool IsRoom(UiMode mode);

/// Whether the player gets from one mode to the other without leaving the tank's editors.
bool CanMoveWithinMain(UiMode from, UiMode to);
bool StaysWithinMain(UiMode from, UiMode to);
/// Whether a panel of the watching modes is visible: always with buttons, as the flag says without.
bool StepFlag(UiMode mode, bool flag);

}

}
