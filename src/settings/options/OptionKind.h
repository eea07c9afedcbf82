#pragma once
#include "api/kinds/GameKind.h"
#include "core/values/TypedValue.h"

namespace game {

/// The rows of the options screen that don't come from the content. The names are stored.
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
    PlayerExtras,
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
    GameExtras,
    SalinityUnit,
    LightUnit,
    ModeExtras,   ///< keeps equipment and filter media from ageing
    SupportReport,
    ShowControls
};

/// Where an option's value is stored. The numbers are fixed.
enum class OptionPage : std::uint8_t {
    Unstored,   ///< the option has no value, or another service keeps it
    Game,       ///< in the saved game
    Player      ///< in the player's settings
};

namespace OptionKinds {

TypedValue IdOf(OptionKind kind);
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
