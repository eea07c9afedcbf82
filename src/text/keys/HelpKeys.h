#pragma once
#include <string_view>

/// Text keys of the help.
namespace game::HelpKeys {

inline constexpr std::string_view FrontViewNotice = "Help.FrontViewNotice";
inline constexpr std::string_view WalkNotice = "Help.WalkNotice";

inline constexpr std::string_view WorkshopTip = "Help.WorkshopTip";
/// In the order in which they are shown. The last one is only for players with Steam.
inline constexpr std::string_view Tips[]{
    "Help.AmmoniaTip",      "Help.NewTankTip",    "Help.WaterChangesTip", "Help.TapWaterTip",    "Help.WarmWaterTip",
    "Help.FlowTip",         "Help.HardnessTip",   "Help.PlantsTip",       "Help.AlgaeTip",       "Help.GrazersTip",
    "Help.CoralsTip",       "Help.TanninTip",     "Help.FilterCareTip",   "Help.FilterMediaTip", "Help.ArrowKeysTip",
    "Help.ReverseBrushTip", "Help.MoveOrTurnTip", "Help.BreedingTip",     WorkshopTip,
};

}
