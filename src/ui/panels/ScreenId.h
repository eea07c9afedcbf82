#pragma once
#include <cstdint>

namespace game {

/// The screens that open above the tank. The numbers are fixed.
enum class ScreenId : std::uint8_t {
    MessageDialog = 0,
    TaskProgress = 1,   ///< with a tip
    PlainTaskProgress = 2,
    FishSetup = 3,
    Notice = 4,
    DecorationSetup = 5,
    DressingPicker = 6,
    PairWorkshop = 7,
    GroundMaterialPicker = 8,
    WallBackgroundPicker = 9,
    DecorationCoatingPicker = 10,
    Options = 11,
    ImageImport = 12,
    TankChooser = 13,
    ColourPicker = 14,
    GroundCoatingPicker = 15,
    TankSize = 16,
    Busy = 17,
    About = 18,
    VideoClip = 19,
    Help = 20,
    DiveSiteStorePicker = 21,
    WorkshopUpload = 22,
    TankPicker = 23,
    RoomPicker = 24,
    ImageNotice = 25,
    WallCoatingPicker = 26,
    WaterParameters = 27,
    DiveSitePicker = 28,
    Home = 29,
    StagePicker = 30,
    FishColours = 31,
    StageStatus = 32,
    TitleMenu = 37,
    TreatmentPicker = 39,
    FilterMediumPicker = 40,
    WaterRecipePicker = 41,
    WaterFilterPicker = 42,
    TankDetails = 43,
    FileBrowser = 44,   ///< has no number in the game's content
};

}
