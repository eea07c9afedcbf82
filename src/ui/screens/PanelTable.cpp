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
/// The fish that a stage has in store.
static bool IsStoredFish(UiMode mode) { return UiModes::IsAnyFish(mode) && !UiModes::IsFish(mode); }
/// Where the player works at the goal of a stage.
static bool ShowsStage(UiMode mode) {
    const auto role = UiModes::RoleOf(mode);
    return UiModes::IsStage(mode) && (role == ModeRole::Home || role == ModeRole::Main || role == ModeRole::Decorations);
}
static bool IsTankActivity(UiMode mode) { return UiModes::RoleOf(mode) == ModeRole::Activity && !UiModes::IsDive(mode); }
static bool IsDiveActivity(UiMode mode) { return UiModes::RoleOf(mode) == ModeRole::Activity && UiModes::IsDive(mode); }
static bool IsStagedTank(UiMode mode) { return UiModes::IsPrimary(mode) && !UiModes::IsDive(mode); }
static bool IsDiveCore(UiMode mode) { return UiModes::IsPrimary(mode) && UiModes::IsDive(mode); }
static bool IsEditor(UiMode mode) { return UiModes::IsMainGroup(mode) && !UiModes::IsStageTank(mode); }
static bool IsStageTankEditor(UiMode mode) { return UiModes::IsMainGroup(mode) && UiModes::IsStageTank(mode); }
static bool IsTankHome(UiMode mode) { return mode == UiMode::Home || mode == UiMode::StageHome || mode == UiMode::StageTankHome; }

static bool HasLivingWater(const UiService& ui) { return ui.IsWaterSimulated(); }
static bool ShowsHints(const UiService& ui) { return !ui.switches->hidesControlHints.Value(); }

std::span<const PanelRow> GetPanelTable() {
    // clang-format off
    static constexpr PanelRow Rows[] = {
        // what builds it, where it stands, in which modes it is open, and for which selection
        {BuildScenePointer,      PanelPlace::Scene, IsAnyMode},
        {BuildFishOverlay,       PanelPlace::Scene, UiModes::IsAnyFish,        HasSelected<Fishes>},
        {BuildDecorationOverlay, PanelPlace::Scene, UiModes::IsAnyDecorations, HasSelected<Decorations>},
        {BuildLampOverlay,       PanelPlace::Scene, UiModes::IsLighting,       HasSelected<Lamps>},
        {BuildDiverSight,        PanelPlace::Scene, UiModes::IsAnyDiveMain},

        {BuildStage,           PanelPlace::Inspector, ShowsStage,                  HasNone<Decorations>},
        {BuildFish,            PanelPlace::Inspector, UiModes::IsAnyFish,          HasSelected<Fishes>},
        {BuildFishTank,        PanelPlace::Inspector, UiModes::IsAnyFish,          HasNone<Fishes>},
        {BuildDecoration,      PanelPlace::Inspector, UiModes::IsDecorations,      HasSelected<Decorations>},
        {BuildStageDecoration, PanelPlace::Inspector, UiModes::IsOtherDecorations, HasSelected<Decorations>},
        {BuildDecorationTank,  PanelPlace::Inspector, UiModes::IsDecorations,      HasNone<Decorations>},
        {BuildStageDecorationTank, PanelPlace::Inspector, UiModes::IsOtherDecorations, HasNone<Decorations>},
        {BuildLamp,            PanelPlace::Inspector, UiModes::IsLighting,         HasSelected<Lamps>},
        {BuildLamps,           PanelPlace::Inspector, UiModes::IsLighting,         HasLampsAndNoneSelected},
        {BuildBarLight,        PanelPlace::Inspector, UiModes::IsLighting,         HasBarLight},
        {BuildGround,          PanelPlace::Inspector, UiModes::IsGround},
        {BuildDressing,        PanelPlace::Inspector, UiModes::IsDressing},
        {BuildWallBackground,  PanelPlace::Inspector, UiModes::IsWallBackgrounds},
        {BuildRoom,            PanelPlace::Inspector, UiModes::IsRoom},
        {BuildWatching,        PanelPlace::Inspector, IsTankActivity},
        {BuildDiveWatching,    PanelPlace::Inspector, IsDiveActivity},
        {BuildFoundFish,       PanelPlace::Inspector, UiModes::IsOtherDiveMain},
        {BuildDiveMap,         PanelPlace::Inspector, UiModes::IsSecondDiveMain},

        {BuildFreeGameBar,        PanelPlace::Actions, UiModes::IsPlainCore},
        {BuildStagedGameBar,      PanelPlace::Actions, IsStagedTank},
        {BuildDiveBar,            PanelPlace::Actions, IsDiveCore},
        {BuildStageTankBar,       PanelPlace::Actions, UiModes::IsStageTankCore},
        {BuildEditorBar,          PanelPlace::Actions, IsEditor},
        {BuildStageTankEditorBar, PanelPlace::Actions, IsStageTankEditor},
        {BuildCareBar,            PanelPlace::Actions, UiModes::IsExtra},
        {BuildIdleBar,            PanelPlace::Actions, UiModes::IsTransient},

        {BuildGroundBrushBar,   PanelPlace::Tools, UiModes::IsGround},
        {BuildDressingBrushBar, PanelPlace::Tools, UiModes::IsDressing},
        {BuildTankTime,         PanelPlace::Tools, IsTankHome,      HasLivingWater},
        {BuildControlHints,     PanelPlace::Hints, HasControlHints, ShowsHints},

        {SideLists::BuildSpecies,           PanelPlace::List, UiModes::IsFish,             HasNone<Fishes>},
        {SideLists::BuildStoredFish,        PanelPlace::List, IsStoredFish,                HasNone<Fishes>},
        {SideLists::BuildDecorations,       PanelPlace::List, UiModes::IsDecorations,      HasNone<Decorations>},
        {SideLists::BuildStoredDecorations, PanelPlace::List, UiModes::IsOtherDecorations, HasNone<Decorations>},
    };
    // clang-format on
    return Rows;
}

}
