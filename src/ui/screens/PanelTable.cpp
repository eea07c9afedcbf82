#include "ui/screens/PanelTable.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/LampController.h"
#include "ui/screens/inhabitants/SideLists.h"
#include "ui/screens/inspectors/Inspectors.h"
#include "ui/screens/tools/Overlays.h"
#include "ui/screens/tools/Tools.h"
#include "ui/service/UiService.h"

namespace game {

using namespace Inspectors;
using namespace Tools;
using namespace Overlays;

/// Whether one of them is selected in the tank.
template <const auto& Controller> static bool HasSelected(const UiService& ui) { return bool(Controller(ui).Selected().Value()); }
template <const auto& Controller> static bool HasNone(const UiService& ui) { return !HasSelected<Controller>(ui); }

static constexpr auto Fishes = [](const UiService& ui) -> auto& { return *ui.fish; };
static constexpr auto Decorations = [](const UiService& ui) -> auto& { return *ui.decorations; };
static constexpr auto Lamps = [](const UiService& ui) -> auto& { return *ui.lamps; };

static bool HasLampsAndNoneSelected(const UiService& ui) { return ui.lamps->Kind().Value() == LightingKind::Lamps && HasNone<Lamps>(ui); }
static bool HasBarLight(const UiService& ui) { return ui.lamps->Kind().Value() == LightingKind::Bar; }

static bool IsAnyMode(UiMode) { return true; }
/// The editors that offer the catalogue, and those that offer what a stage has in store.
template <ModeRole editor> static bool IsCatalogue(UiMode mode) { return UiModes::Is<editor>(mode) && !UiModes::HasStore(mode); }
template <ModeRole editor> static bool IsStore(UiMode mode) { return UiModes::Is<editor>(mode) && UiModes::HasStore(mode); }

static bool IsOfStoredTank(UiMode mode) { return UiModes::TargetOf(mode) == ModeTarget::StoredTank; }
static bool IsEditor(UiMode mode) { return UiModes::IsMainGroup(mode) && !IsOfStoredTank(mode); }
static bool IsStoredTankEditor(UiMode mode) { return UiModes::IsMainGroup(mode) && IsOfStoredTank(mode); }
/// Where the player works at the goal of a stage.
static bool ShowsStage(UiMode mode) {
    const auto role = UiModes::RoleOf(mode);
    return UiModes::IsStage(mode) && (role == ModeRole::Home || role == ModeRole::Main || role == ModeRole::Decorations);
}

/// Where the player sees the whole target, with all buttons.
static bool IsOverview(UiMode mode) {
    const auto role = UiModes::RoleOf(mode);
    return role == ModeRole::Home || role == ModeRole::Main || role == ModeRole::Activity;
}
static bool IsFreeOverview(UiMode mode) {
    return UiModes::TargetOf(mode) == ModeTarget::Any && (IsOverview(mode) || UiModes::Is<ModeRole::Extra>(mode));
}
static bool IsStagedOverview(UiMode mode) {
    return UiModes::TargetOf(mode) != ModeTarget::Any && !IsOfStoredTank(mode) && !UiModes::IsDive(mode) && IsOverview(mode);
}
static bool IsStoredTankOverview(UiMode mode) { return IsOfStoredTank(mode) && IsOverview(mode); }
static bool IsDiveOverview(UiMode mode) { return UiModes::IsDive(mode) && IsOverview(mode); }
static bool WatchesTank(UiMode mode) { return UiModes::Is<ModeRole::Activity>(mode) && !UiModes::IsDive(mode); }
static bool WatchesDive(UiMode mode) { return UiModes::Is<ModeRole::Activity>(mode) && UiModes::IsDive(mode); }
static bool IsScanning(UiMode mode) { return mode == UiMode::SecondDiveMain; }
static bool IsTankHome(UiMode mode) { return mode == UiMode::Home || mode == UiMode::StageHome || mode == UiMode::StageTankHome; }

static bool HasLivingWater(const UiService& ui) { return ui.IsWaterSimulated(); }
/// Without a tank or a dive there is nothing to look at, so no key does anything.
static bool ShowsHints(const UiService& ui) {
    return !ui.switches->hidesControlHints.Value() && (ui.GetTank() || UiModes::IsDive(ui.modes->Get()));
}

std::span<const PanelRow> GetPanelTable() {
    // clang-format off
    static constexpr PanelRow Rows[] = {
        // what builds it, where it stands, in which modes it is open, and for which selection
        {BuildScenePointer,      PanelPlace::Scene, IsAnyMode},
        {BuildFishOverlay,       PanelPlace::Scene, UiModes::Is<ModeRole::Fish>,        HasSelected<Fishes>},
        {BuildDecorationOverlay, PanelPlace::Scene, UiModes::Is<ModeRole::Decorations>, HasSelected<Decorations>},
        {BuildLampOverlay,       PanelPlace::Scene, UiModes::Is<ModeRole::Lighting>,    HasSelected<Lamps>},
        {BuildDiverSight,        PanelPlace::Scene, UiModes::IsDiveMain},

        {BuildStage,           PanelPlace::Inspector, ShowsStage},
        {BuildFish,            PanelPlace::Inspector, UiModes::Is<ModeRole::Fish>,        HasSelected<Fishes>},
        {BuildFishTank,        PanelPlace::Inspector, UiModes::Is<ModeRole::Fish>,        HasNone<Fishes>},
        {BuildDecoration,      PanelPlace::Inspector, IsCatalogue<ModeRole::Decorations>, HasSelected<Decorations>},
        {BuildStageDecoration, PanelPlace::Inspector, IsStore<ModeRole::Decorations>,     HasSelected<Decorations>},
        {BuildDecorationTank,  PanelPlace::Inspector, IsCatalogue<ModeRole::Decorations>, HasNone<Decorations>},
        {BuildStageDecorationTank, PanelPlace::Inspector, IsStore<ModeRole::Decorations>, HasNone<Decorations>},
        {BuildLamp,            PanelPlace::Inspector, UiModes::Is<ModeRole::Lighting>,    HasSelected<Lamps>},
        {BuildLamps,           PanelPlace::Inspector, UiModes::Is<ModeRole::Lighting>,    HasLampsAndNoneSelected},
        {BuildBarLight,        PanelPlace::Inspector, UiModes::Is<ModeRole::Lighting>,    HasBarLight},
        {BuildGround,          PanelPlace::Inspector, UiModes::Is<ModeRole::Ground>},
        {BuildDressing,        PanelPlace::Inspector, UiModes::Is<ModeRole::Dressing>},
        {BuildWallBackground,  PanelPlace::Inspector, UiModes::Is<ModeRole::WallBackgrounds>},
        {BuildRoom,            PanelPlace::Inspector, UiModes::Is<ModeRole::Room>},
        {BuildWatching,        PanelPlace::Inspector, WatchesTank},
        {BuildDiveWatching,    PanelPlace::Inspector, WatchesDive},
        {BuildFoundFish,       PanelPlace::Inspector, UiModes::FindsFish},
        {BuildDiveMap,         PanelPlace::Inspector, IsScanning},

        {BuildFreeGameBar,        PanelPlace::Actions, IsFreeOverview},
        {BuildStagedGameBar,      PanelPlace::Actions, IsStagedOverview},
        {BuildDiveBar,            PanelPlace::Actions, IsDiveOverview},
        {BuildStageTankBar,       PanelPlace::Actions, IsStoredTankOverview},
        {BuildEditorBar,          PanelPlace::Actions, IsEditor},
        {BuildStageTankEditorBar, PanelPlace::Actions, IsStoredTankEditor},
        {BuildCareBar,            PanelPlace::Actions, UiModes::Is<ModeRole::Extra>},
        {BuildIdleBar,            PanelPlace::Actions, UiModes::IsTransient},

        {BuildGroundBrushBar,   PanelPlace::Tools, UiModes::Is<ModeRole::Ground>},
        {BuildDressingBrushBar, PanelPlace::Tools, UiModes::Is<ModeRole::Dressing>},
        {BuildTankTime,         PanelPlace::Tools, IsTankHome,      HasLivingWater},
        {BuildControlHints,     PanelPlace::Hints, HasControlHints, ShowsHints},

        {SideLists::BuildSpecies,           PanelPlace::List, IsCatalogue<ModeRole::Fish>,        HasNone<Fishes>},
        {SideLists::BuildStoredFish,        PanelPlace::List, IsStore<ModeRole::Fish>,            HasNone<Fishes>},
        {SideLists::BuildDecorations,       PanelPlace::List, IsCatalogue<ModeRole::Decorations>, HasNone<Decorations>},
        {SideLists::BuildStoredDecorations, PanelPlace::List, IsStore<ModeRole::Decorations>,     HasNone<Decorations>},
    };
    // clang-format on
    return Rows;
}

}
