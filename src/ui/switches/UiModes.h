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
    ActivityStep,   ///< watching without buttons
    Extra,
};

/// What the player is looking at in a mode. A free game has the same modes for everything.
enum class ModeTarget : std::uint8_t { None, Any, StageTank, Dive, StoredTank, SecondDive, FirstDive };

/// What the modes of the screens have to do with each other, and with what the player is looking at:
///
///     if (UiModes::Is<ModeRole::Fish>(mode)) …
///     modes.TrySet(UiModes::EditorFor(ModeRole::Fish, game));
namespace UiModes {

ModeRole RoleOf(UiMode mode);
/// Tells whether a mode is for this, also in tables of functions.
template <ModeRole role> bool Is(UiMode mode) { return RoleOf(mode) == role; }
ModeTarget TargetOf(UiMode mode);
/// Whether an editor offers what a stage has in store, in place of the catalogue.
bool HasStore(UiMode mode);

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

// Groups, for what a role alone doesn't tell
/// The main mode of the player's own tanks.
bool IsMainBase(UiMode mode);
/// The editors, and the main modes from which they open.
bool IsMainGroup(UiMode mode);
/// The editors, and the main mode of a stage's stored tank.
bool IsSubGroup(UiMode mode);
/// Everywhere at a dive site.
bool IsDive(UiMode mode);
/// The main modes of dive sites.
bool IsDiveMain(UiMode mode);
/// Everywhere in a stage.
bool IsStage(UiMode mode);
/// The main modes of the dive sites in which the player finds fish.
bool FindsFish(UiMode mode);
/// Watching the scene, with or without buttons.
bool IsWatching(UiMode mode);
/// Modes that end as soon as the player does something.
bool IsTransient(UiMode mode);

/// Whether the player gets from one mode to the other without leaving the tank's editors.
bool CanMoveWithinMain(UiMode from, UiMode to);

}

}
