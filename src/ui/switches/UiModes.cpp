#include "ui/switches/UiModes.h"
#include "api/IGameState.h"
#include "state/stages/StatePart.h"
#include "state/target/TargetRef.h"
#include <array>

namespace game::UiModes {

namespace {

using enum ModeRole;

/// What the player is looking at: in a free game everything, in a staged one each target has a column.
enum class Column : std::uint8_t { None, Free, StageTank, Dive, StoredTank, SecondDive, FirstDive };

struct ModeFacts {
    ModeRole role = None;
    Column column = Column::None;
    bool isStore = false;   ///< shows what a stage has in store, in place of the catalogue
};

constexpr std::size_t ModeCount = std::size_t(UiMode::FirstDiveActivityStep) + 1;
constexpr std::array<ModeFacts, ModeCount> Modes = [] {
    std::array<ModeFacts, ModeCount> modes{};
    auto fill = [&](UiMode first, Column column, std::initializer_list<ModeRole> roles) {
        auto mode = std::size_t(first);
        for (auto role : roles) modes[mode++] = {role, column};
    };
    fill(UiMode::Home, Column::Free,
         {Home, Main, Ground, Decorations, Dressing, Fish, Lighting, WallBackgrounds, Room, Idle, Activity, ActivityStep, Extra});
    fill(UiMode::StageHome, Column::StageTank,
         {Home, Main, Fish, Decorations, Ground, Decorations, Dressing, Fish, Lighting, WallBackgrounds, Room, Idle, Activity,
          ActivityStep});
    fill(UiMode::DiveHome, Column::Dive, {Home, Main, Idle, Activity, ActivityStep});
    fill(UiMode::StageTankHome, Column::StoredTank, {Home, Main, Decorations, Idle, Activity, ActivityStep});
    fill(UiMode::SecondDiveHome, Column::SecondDive, {Home, Main, Idle, Activity, ActivityStep});
    fill(UiMode::FirstDiveHome, Column::FirstDive, {Home, Main, Idle, Activity, ActivityStep});
    for (auto store : {UiMode::StageTankFish, UiMode::StageOtherDecorations, UiMode::StageTankDecorations})
        modes[std::size_t(store)].isStore = true;
    return modes;
}();

constexpr ModeFacts FactsOf(UiMode mode) { return std::size_t(mode) < ModeCount ? Modes[std::size_t(mode)] : ModeFacts{}; }

/// Returns the first mode in the role, or nothing where the column has none.
constexpr std::optional<UiMode> Find(Column column, ModeRole role, bool isStore = false) {
    for (std::size_t mode = 0; mode < ModeCount; ++mode)
        if (Modes[mode].column == column && Modes[mode].role == role && Modes[mode].isStore == isStore) return UiMode(mode);
    return {};
}

bool IsStaged(const IGameState* game) { return game && game->Kind() == GameKind::Staged; }

/// Returns `None` in a staged game that looks at nothing.
Column ColumnOf(const IGameState* game) {
    if (!IsStaged(game)) return Column::Free;
    switch (game->GetTarget().Kind()) {
        case TargetKind::Tank: return Column::StageTank;
        case TargetKind::DiveSite: return Column::Dive;
        case TargetKind::ReadyMadeTank: return Column::StoredTank;
        case TargetKind::SecondStageDiveSite: return Column::SecondDive;
        case TargetKind::FirstStageDiveSite: return Column::FirstDive;
        case TargetKind::None: break;
    }
    return Column::None;
}
Column ColumnOrStageTank(const IGameState* game) {
    auto column = ColumnOf(game);
    return column == Column::None ? Column::StageTank : column;
}

StageKind StageOf(const IGameState& game) { return const_cast<IGameState&>(game).GetKindPart().CurrentStage().Value()->GetKind(); }

bool IsActivityRole(UiMode mode) { return RoleOf(mode) == Activity || RoleOf(mode) == ActivityStep; }
bool IsEditorRole(ModeRole role) { return role >= Ground && role <= Room; }

}

ModeRole RoleOf(UiMode mode) { return FactsOf(mode).role; }

UiMode HomeFor(const IGameState* game) { return *Find(ColumnOrStageTank(game), Home); }
std::optional<UiMode> MainFor(const IGameState* game) { return Find(ColumnOf(game), Main); }
UiMode MainBaseFor(const IGameState* game) { return IsStaged(game) ? UiMode::StageMain : UiMode::Main; }
UiMode IdleFor(const IGameState* game) { return *Find(ColumnOrStageTank(game), Idle); }

UiMode ActivityFor(const IGameState* game) {
    if (!IsStaged(game)) return UiMode::Activity;
    switch (StageOf(*game)) {
        case StageKind::Tank: return UiMode::StageTankActivity;
        case StageKind::FirstDive: return UiMode::FirstDiveActivity;
        case StageKind::SecondDive: return UiMode::SecondDiveActivity;
        default: return Find(ColumnOf(game), Activity).value_or(UiMode::Activity);
    }
}

UiMode EditorFor(ModeRole editor, const IGameState* game) {
    if (!IsStaged(game)) return *Find(Column::Free, editor);
    if (StageOf(*game) == StageKind::Tank) {
        if (editor == Decorations) return UiMode::StageTankDecorations;
        if (editor == Fish) return UiMode::StageTankFish;
    }
    return *Find(Column::StageTank, editor);
}

UiMode Back(UiMode mode, const IGameState* game) {
    auto facts = FactsOf(mode);
    if (IsEditorRole(facts.role)) return *Find(facts.column, Main);
    if (facts.role == ActivityStep) return *Find(facts.column, Activity);
    auto stays = facts.role == None || (facts.role == Home && facts.column != Column::Free);
    return stays ? mode : HomeFor(game);
}

UiMode NextStep(UiMode mode, const IGameState* game) {
    return RoleOf(mode) == Activity ? *Find(FactsOf(mode).column, ActivityStep) : IdleFor(game);
}

UiMode LeaveTransient(UiMode mode) {
    auto facts = FactsOf(mode);
    if (facts.role == Idle) return *Find(facts.column, Home);
    if (facts.role == ActivityStep) return *Find(facts.column, Activity);
    return mode;
}

bool IsHome(UiMode mode) { return RoleOf(mode) == Home; }
bool IsMainBase(UiMode mode) { return mode == UiMode::Main || mode == UiMode::StageMain; }
bool IsMainGroup(UiMode mode) { return IsEditorRole(RoleOf(mode)) || IsMainBase(mode) || mode == UiMode::StageTankMain; }
bool IsSubGroup(UiMode mode) { return IsMainGroup(mode) && !IsMainBase(mode); }
bool IsDive(UiMode mode) {
    const auto column = FactsOf(mode).column;
    return column == Column::Dive || column == Column::FirstDive || column == Column::SecondDive;
}
bool IsAnyDiveMain(UiMode mode) { return IsOtherDiveMain(mode) || IsSecondDiveMain(mode); }
bool IsOtherDiveMain(UiMode mode) { return mode == UiMode::DiveMain || mode == UiMode::FirstDiveMain; }
bool IsSecondDiveMain(UiMode mode) { return mode == UiMode::SecondDiveMain; }
bool IsStage(UiMode mode) { return FactsOf(mode).column >= Column::StoredTank; }
bool IsStageTank(UiMode mode) { return FactsOf(mode).column == Column::StoredTank; }
bool IsStageTankCore(UiMode mode) {
    return IsStageTank(mode) && (RoleOf(mode) == Home || RoleOf(mode) == Main || RoleOf(mode) == Activity);
}
bool IsStageTankHome(UiMode mode) { return mode == UiMode::StageTankHome; }

bool IsPrimary(UiMode mode) {
    auto facts = FactsOf(mode);
    return facts.column > Column::Free && !IsStageTank(mode) && (facts.role == Home || facts.role == Main || facts.role == Activity);
}
bool IsPlainCore(UiMode mode) { return mode == UiMode::Home || mode == UiMode::Main || mode == UiMode::Activity || IsExtra(mode); }
bool IsTransient(UiMode mode) { return RoleOf(mode) == Idle || RoleOf(mode) == ActivityStep; }
bool IsNotActivity(UiMode mode) { return !IsActivityRole(mode); }
bool IsSettled(UiMode mode) { return RoleOf(mode) != None && !IsTransient(mode) && !IsExtra(mode); }
bool IsExtra(UiMode mode) { return mode == UiMode::Extra; }

bool IsGround(UiMode mode) { return RoleOf(mode) == Ground; }
bool IsNotGround(UiMode mode) { return !IsGround(mode); }
bool IsDecorations(UiMode mode) { return RoleOf(mode) == Decorations && !FactsOf(mode).isStore; }
bool IsOtherDecorations(UiMode mode) { return RoleOf(mode) == Decorations && FactsOf(mode).isStore; }
bool IsAnyDecorations(UiMode mode) { return RoleOf(mode) == Decorations; }
bool IsDressing(UiMode mode) { return RoleOf(mode) == Dressing; }
bool IsFish(UiMode mode) { return RoleOf(mode) == Fish && !FactsOf(mode).isStore; }
bool IsAnyFish(UiMode mode) { return RoleOf(mode) == Fish; }
bool IsLighting(UiMode mode) { return RoleOf(mode) == Lighting; }
bool IsWallBackgrounds(UiMode mode) { return RoleOf(mode) == WallBackgrounds; }
bool IsRoom(UiMode mode) { return RoleOf(mode) == Room; }

static bool OwnsEditors(UiMode mode) { return IsMainBase(mode) || mode == UiMode::StageTankMain; }
bool CanMoveWithinMain(UiMode from, UiMode to) { return OwnsEditors(from) && to != from && IsMainGroup(to); }
bool StaysWithinMain(UiMode from, UiMode to) { return OwnsEditors(from) ? IsMainGroup(to) : to == from; }
bool StepFlag(UiMode mode, bool flag) { return RoleOf(mode) == Activity || (RoleOf(mode) == ActivityStep && flag); }

}
