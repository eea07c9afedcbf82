#pragma once
#include "base/EnumName.h"
#include <cstdint>

namespace game {

/// Something that a player does for the first time. The numbers are stored.
enum class Milestone : std::int32_t {
    ShareTank,
    SubscribeToTank,
    AddScreenshot,
    Pause,
    PlainWall,
    PictureWall,
    ColouredWall,
    ModelledWall,
    ReshapeGround,
    AdjustGroundBrush,
    PaintGround,
    SculptGround,
    AddDecoration,
    VaryDecoration,
    ResizeDecoration,
    MoveDecoration,
    BrowseDecorations,
    SelectDecoration,
    AdjustDressingBrush,
    StrewDressing,
    AddFish,
    ResizeFish,
    Feed,
    Knock,
    SelectFish,
    BrowseSpecies,
    AdjustBarLight,
    PlaceLamp,
    DimLamps,
    AdjustLamp,
    ChooseRoom,
    ChooseRoomForNewTank,
    ToggleTank,
    ChangePlace,
    SteerCamera,
    FrontView,
    HideButtons,
    UseViewAction,
    ToggleRoom,
    ReorderTanks,
    VisitTank,
    InspectTank,
    BrowseTanks,
    SaltWaterTank,
    Breed,
    AddBredFish,
    BrowseBreeds,
    BreedForBothWaters,
    RecolourFish,
    RecolourFishFully,
};
inline constexpr std::size_t MilestoneCount = EnumCount<Milestone>;

/// The milestones of one group earn one achievement together.
enum class MilestoneGroupKind : std::int32_t {
    SharingGroup,
    WallsGroup,
    GroundGroup,
    DecorationsGroup,
    DressingGroup,
    FishGroup,
    LightingGroup,
    RoomsGroup,
    GettingAroundGroup,
    BreedingGroup,
    ColoursGroup,
};
inline constexpr std::size_t MilestoneGroupCount = EnumCount<MilestoneGroupKind>;

}
