#pragma once
#include "api/kinds/GameKind.h"
#include "core/values/TypedValue.h"
#include <optional>

namespace game {

/// The rows of the options screen that don't come from the content. The names are stored; `OptionKinds` knows those that have changed.
enum class OptionKind : std::uint8_t {
    SpareSwitch,   ///< the three spare kinds are on no screen
    SpareSlider,
    Spare,
    Resolution,
    VolumeUnit,
    LengthUnit,
    Language,
    About,
    EndGame,
    ShowFrameRate,
    HideWhenIdle,
    UnitsHeading,
    SupportHeading,
    GeneralHeading,
    GameHeading,
    RunInBackground,
    DisplayHeading,
    StartWatching,
    TemperatureUnit,
    CarbonateHardnessUnit,
    GeneralHardnessUnit,
    ConcentrationUnit,
    GameExtras,   ///< a switch that is stored with the game, and read by nothing
    SalinityUnit,
    LightUnit,
    NothingAges,   ///< keeps equipment and filter media from ageing
    SupportReport,
    ShowControls,
    FullScreen,
    SuitComputer
};

/// Where an option's value is stored. The numbers are fixed.
enum class OptionPage : std::uint8_t {
    Unstored,   ///< the option has no value, or another service keeps it
    Game,       ///< in the saved game
    Player      ///< in the player's settings
};

namespace OptionKinds {

/// The identity under which the option is stored.
TypedValue IdOf(OptionKind kind);
/// Returns nothing for an identity that names no option.
std::optional<OptionKind> KindOf(const TypedValue& identity);
OptionPage PageOf(OptionKind kind);
/// The spare kinds have no text: their key is their name.
std::string_view TitleKeyOf(OptionKind kind);
std::string_view DescriptionKeyOf(OptionKind kind);
/// Whether the option is shown while no game is running.
bool IsListed(OptionKind kind);
/// Whether the option is shown in a game of this kind.
bool IsListedFor(OptionKind kind, GameKind game);

}

}
