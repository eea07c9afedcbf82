#include "ui/switches/UiModes.h"
#include "api/IGameState.h"
#include "state/stages/StatePart.h"
#include "state/target/TargetRef.h"
#include <array>

namespace game::UiModes {

namespace {

using enum ModeRole;

struct ModeFacts {
    ModeRole role = None;
    ModeTarget target = ModeTarget::None;
    bool hasStore = false;   ///< shows what a stage has in store, in place of the catalogue
};

constexpr std::size_t ModeCount = std::size_t(UiMode::FirstDiveActivityStep) + 1;
constexpr std::array<ModeFacts, ModeCount> Modes = [] {
    std::array<ModeFacts, ModeCount> modes{};
    auto fill = [&](UiMode first, ModeTarget target, std::initializer_list<ModeRole> roles) {
        auto mode = std::size_t(first);
        for (auto role : roles) modes[mode++] = {role, target};
    };
    fill(UiMode::Home, ModeTarget::Any,
         {Home, Main, Ground, Decorations, Dressing, Fish, Lighting, WallBackgrounds, Room, Idle, Activity, ActivityStep, Extra});
    fill(UiMode::StageHome, ModeTarget::StageTank,
         {Home, Main, Fish, Decorations, Ground, Decorations, Dressing, Fish, Lighting, WallBackgrounds, Room, Idle, Activity,
          ActivityStep});
    fill(UiMode::DiveHome, ModeTarget::Dive, {Home, Main, Idle, Activity, ActivityStep});
    fill(UiMode::StageTankHome, ModeTarget::StoredTank, {Home, Main, Decorations, Idle, Activity, ActivityStep});
    fill(UiMode::SecondDiveHome, ModeTarget::SecondDive, {Home, Main, Idle, Activity, ActivityStep});
    fill(UiMode::FirstDiveHome, ModeTarget::FirstDive, {Home, Main, Idle, Activity, ActivityStep});
    for (auto store : {UiMode::StageTankFish, UiMode::StageOtherDecorations, UiMode::StageTankDecorations})
        modes[std::size_t(store)].hasStore = true;
    return modes;
}();

constexpr ModeFacts FactsOf(UiMode mode) { return std::size_t(mode) < ModeCount ? Modes[std::size_t(mode)] : ModeFacts{}; }

/// Returns the first mode in the role, or nothing where the target has none.
constexpr std::optional<UiMode> Find(ModeTarget target, ModeRole role, bool hasStore = false) {
    for (std::size_t mode = 0; mode < ModeCount; ++mode)
        if (Modes[mode].target == target && Modes[mode].role == role && Modes[mode].hasStore == hasStore) return UiMode(mode);
    return {};
}

bool IsStaged(const IGameState* game) { return game && game->Kind() == GameKind::Staged; }

/// Returns `None` in a staged game that looks at nothing.
ModeTarget FindTarget(const IGameState* game) {
    if (!IsStaged(game)) return ModeTarget::Any;
    switch (game->GetTarget().Kind()) {
        case TargetKind::Tank: return ModeTarget::StageTank;
        case TargetKind::DiveSite: return ModeTarget::Dive;
        case TargetKind::ReadyMadeTank: return ModeTarget::StoredTank;
        case TargetKind::SecondStageDiveSite: return ModeTarget::SecondDive;
        case TargetKind::FirstStageDiveSite: return ModeTarget::FirstDive;
        case TargetKind::None: break;
    }
    return ModeTarget::None;
}
ModeTarget FindTargetOrTank(const IGameState* game) {
    auto target = FindTarget(game);
    return target == ModeTarget::None ? ModeTarget::StageTank : target;
}

StageKind StageOf(const IGameState& game) { return const_cast<IGameState&>(game).GetKindPart().CurrentStage().Value()->GetKind(); }

bool IsEditorRole(ModeRole role) { return role >= Ground && role <= Room; }

}

ModeRole RoleOf(UiMode mode) { return FactsOf(mode).role; }
ModeTarget TargetOf(UiMode mode) { return FactsOf(mode).target; }
bool HasStore(UiMode mode) { return FactsOf(mode).hasStore; }

UiMode HomeFor(const IGameState* game) { return *Find(FindTargetOrTank(game), Home); }
std::optional<UiMode> MainFor(const IGameState* game) { return Find(FindTarget(game), Main); }
UiMode MainBaseFor(const IGameState* game) { return IsStaged(game) ? UiMode::StageMain : UiMode::Main; }
UiMode IdleFor(const IGameState* game) { return *Find(FindTargetOrTank(game), Idle); }

UiMode ActivityFor(const IGameState* game) {
    if (!IsStaged(game)) return UiMode::Activity;
    switch (StageOf(*game)) {
        case StageKind::Tank: return UiMode::StageTankActivity;
        case StageKind::FirstDive: return UiMode::FirstDiveActivity;
        case StageKind::SecondDive: return UiMode::SecondDiveActivity;
        default: return Find(FindTarget(game), Activity).value_or(UiMode::Activity);
    }
}

UiMode EditorFor(ModeRole editor, const IGameState* game) {
    if (!IsStaged(game)) return *Find(ModeTarget::Any, editor);
    if (StageOf(*game) == StageKind::Tank) {
        if (editor == Decorations) return UiMode::StageTankDecorations;
        if (editor == Fish) return UiMode::StageTankFish;
    }
    return *Find(ModeTarget::StageTank, editor);
}

UiMode Back(UiMode mode, const IGameState* game) {
    auto facts = FactsOf(mode);
    if (IsEditorRole(facts.role)) return *Find(facts.target, Main);
    if (facts.role == ActivityStep) return *Find(facts.target, Activity);
    auto stays = facts.role == None || (facts.role == Home && facts.target != ModeTarget::Any);
    return stays ? mode : HomeFor(game);
}

UiMode NextStep(UiMode mode, const IGameState* game) {
    return RoleOf(mode) == Activity ? *Find(FactsOf(mode).target, ActivityStep) : IdleFor(game);
}

UiMode LeaveTransient(UiMode mode) {
    auto facts = FactsOf(mode);
    if (facts.role == Idle) return *Find(facts.target, Home);
    if (facts.role == ActivityStep) return *Find(facts.target, Activity);
    return mode;
}

bool IsMainBase(UiMode mode) { return mode == UiMode::Main || mode == UiMode::StageMain; }
bool IsMainGroup(UiMode mode) { return IsEditorRole(RoleOf(mode)) || IsMainBase(mode) || mode == UiMode::StageTankMain; }
bool IsSubGroup(UiMode mode) { return IsMainGroup(mode) && !IsMainBase(mode); }
bool IsDive(UiMode mode) {
    const auto target = TargetOf(mode);
    return target == ModeTarget::Dive || target == ModeTarget::FirstDive || target == ModeTarget::SecondDive;
}
bool IsStage(UiMode mode) { return TargetOf(mode) >= ModeTarget::StoredTank; }
bool IsDiveMain(UiMode mode) { return FindsFish(mode) || mode == UiMode::SecondDiveMain; }
bool FindsFish(UiMode mode) { return mode == UiMode::DiveMain || mode == UiMode::FirstDiveMain; }
bool IsWatching(UiMode mode) { return RoleOf(mode) == Activity || RoleOf(mode) == ActivityStep; }
bool IsTransient(UiMode mode) { return RoleOf(mode) == Idle || RoleOf(mode) == ActivityStep; }

bool CanMoveWithinMain(UiMode from, UiMode to) {
    const bool ownsEditors = IsMainBase(from) || from == UiMode::StageTankMain;
    return ownsEditors && to != from && IsMainGroup(to);
}

}
