#pragma once
#include <cstdint>

namespace game {

/// The kind of object that an identity refers to. The enumerators' names are stored: after a rename the old name must still parse.
enum class IdentityKind : std::uint8_t {
    // clang-format off
    None,
    Fish,
    ColouredWallBackground,     ///< wall background of two colours
    Ground,
    Decoration,
    Tank,
    DecorationGroup,
    Species,                    ///< catalogue species
    WallColours,                ///< catalogue entry of coloured wall backgrounds
    GroundMaterial,             ///< catalogue ground material
    DecorationModel,            ///< catalogue decoration
    FreeKind11,
    FreeKind12,
    Dressing,                   ///< keyed by a whole number
    DressingShape,              ///< catalogue dressing
    Style,                      ///< key under which a picture or option entry is kept
    Reference,                  ///< points at another identity
    DecorationCoatingTexture,   ///< catalogue coating for decorations
    WorldOption,                ///< keyed by the code of the option
    TankModel,                  ///< catalogue tank
    GroundCoatingTexture,       ///< catalogue coating for the ground
    DecorationCoating,          ///< coating of a decoration
    GroundCoating,              ///< coating of a ground
    Option,                     ///< keyed by the name of the option
    WallImage,                  ///< catalogue entry of plain wall backgrounds
    WallPicture,                ///< catalogue entry of picture wall backgrounds
    PlainWallBackground,        ///< wall background with a picture of the game
    PictureWallBackground,      ///< wall background with the player's picture
    HandlerText,                ///< the text key of a content handler
    HelpEntry,                  ///< an entry of the help
    BredSpecies,                ///< species bred by the player
    Room,                       ///< keyed by a whole number
    RoomModel,                  ///< catalogue room
    ModelledWallBackground,     ///< wall background built as a relief
    WallModel,                  ///< catalogue entry of modelled wall backgrounds
    WallCoatingTexture,         ///< catalogue coating for wall backgrounds
    WallCoating,                ///< coating of a wall background
    WaterFilter,
    WaterFilterModel,           ///< catalogue filter
    Regulator,
    RegulatorModel,             ///< catalogue regulator
    FirstTankValue,
    SecondTankValue,
    FilterMedium,               ///< catalogue filling of a filter
    WaterRecipe,                ///< catalogue recipe of new water
    WaterChanger,
    WaterChangerModel,          ///< catalogue water changer
    Treatment,                  ///< what a dosing channel doses
    DosingUnit,
    DosingUnitModel,            ///< catalogue dosing unit
    SupplyItem,                 ///< what a supply holds
    Supply,
    SupplyModel,                ///< catalogue supply
    DiveSiteModel,              ///< catalogue dive site
    DiveSite
    // clang-format on
};

}
