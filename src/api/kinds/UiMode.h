#pragma once
#include <cstdint>

namespace game {

/// What the screens are showing. The numbers are fixed. A free game and each kind of stage have modes of their own, in the same roles:
/// at home, in the main menu and its editors, idle, and watching the scene, with (`Activity`) or without (`ActivityStep`) buttons.
enum class UiMode : std::uint8_t {
    // A free game
    Home,
    Main,
    Ground,
    Decorations,
    Dressing,
    Fish,
    Lighting,
    WallBackgrounds,
    Room,
    Idle,
    Activity,
    ActivityStep,

    Extra,   ///< the same in every game

    // A tank of a game with stages
    StageHome,
    StageMain,
    StageTankFish,
    StageOtherDecorations,
    StageGround,
    StageDecorations,
    StageDressing,
    StageFish,
    StageLighting,
    StageWallBackgrounds,
    StageRoom,
    StageIdle,
    StageActivity,
    StageActivityStep,

    // One of the player's dive sites
    DiveHome = 28,
    DiveMain,
    DiveIdle,
    DiveActivity,
    DiveActivityStep,

    // The stored tank of a stage
    StageTankHome,
    StageTankMain,
    StageTankDecorations,
    StageTankIdle,
    StageTankActivity,
    StageTankActivityStep,

    // The stored dive sites of the stages
    SecondDiveHome,
    SecondDiveMain,
    SecondDiveIdle,
    SecondDiveActivity,
    SecondDiveActivityStep,
    FirstDiveHome,
    FirstDiveMain,
    FirstDiveIdle,
    FirstDiveActivity,
    FirstDiveActivityStep,
};

}
