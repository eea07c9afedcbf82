#include "ui/screens/ScreenTable.h"
#include "ui/dialogs/BusyScreen.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/dialogs/ImageNoticeScreen.h"
#include "ui/dialogs/MessageDialog.h"
#include "ui/dialogs/NoticeScreen.h"
#include "ui/dialogs/TaskProgressScreen.h"
#include "ui/dialogs/VideoClipScreen.h"
#include "ui/files/FileBrowser.h"
#include "ui/picking/RecordPickers.h"
#include "ui/screens/details/TankDetailsScreen.h"
#include "ui/screens/details/WaterParameterScreen.h"
#include "ui/screens/help/HelpScreen.h"
#include "ui/screens/home/HomeScreen.h"
#include "ui/screens/options/OptionsScreen.h"
#include "ui/screens/pickers/DiveSitePickerScreen.h"
#include "ui/screens/pickers/NewDiveSiteScreen.h"
#include "ui/screens/pickers/RecordPickerScreen.h"
#include "ui/screens/pickers/StagePickerScreen.h"
#include "ui/screens/pickers/StageStatusScreen.h"
#include "ui/screens/pickers/WaterFilterPickerScreen.h"
#include "ui/screens/setup/FishColourScreen.h"
#include "ui/screens/setup/ImageImportScreen.h"
#include "ui/screens/setup/SetupScreen.h"
#include "ui/screens/sharing/WorkshopUploadScreen.h"
#include "ui/screens/tanks/TankChooserScreen.h"
#include "ui/screens/tanks/TankSizeScreen.h"
#include "ui/screens/title/TitleMenuScreen.h"

namespace game {

std::span<const ScreenRow> GetScreenTable() {
    // clang-format off
    static constexpr ScreenRow Rows[] = {
        // screen, prefab, title, the listener's code
        {ScreenId::MessageDialog,     MessageDialogScreen::Build,       {},             1},
        {ScreenId::TaskProgress,      TaskProgressScreen::BuildWithTip, {},             2},
        {ScreenId::PlainTaskProgress, TaskProgressScreen::BuildPlain,   {},             3},
        {ScreenId::FishSetup,         FishSetupScreen::Build,           {},             4},
        {ScreenId::Notice,            NoticeScreen::Build,              {},             5},
        {ScreenId::TankChooser,       TankChooserScreen::Build,         "Tank.ChooserTitle", 14},
        {ScreenId::TankSize,          TankSizeScreen::Build,            "Tank.New",     17},
        {ScreenId::DressingPicker,        PickerPrefab<Pickers::Dressings>(),          "Picker.Dressing",         7},
        {ScreenId::GroundMaterialPicker,  PickerPrefab<Pickers::GroundMaterials>(),    "Picker.GroundMaterial",   9},
        {ScreenId::WallBackgroundPicker,  PickerPrefab<Pickers::WallBackgrounds>(),    "Picker.WallBackground",   10},
        {ScreenId::DecorationCoatingPicker, PickerPrefab<Pickers::DecorationCoatings>(), "Picker.Coating",        11},
        {ScreenId::GroundCoatingPicker,   PickerPrefab<Pickers::GroundCoatings>(),     "Picker.Coating",          16},
        {ScreenId::TankPicker,            PickerPrefab<Pickers::Tanks>(),              "Picker.Tank",             23},
        {ScreenId::RoomPicker,            PickerPrefab<Pickers::Rooms>(),              "Picker.Room",             24},
        {ScreenId::WallCoatingPicker,     PickerPrefab<Pickers::WallCoatings>(),       "Picker.Coating",          25},
        {ScreenId::TreatmentPicker,       PickerPrefab<Pickers::Treatments>(),         "Picker.Treatment",        31},
        {ScreenId::FilterMediumPicker,    PickerPrefab<Pickers::FilterMedia>(),        "Picker.FilterMedium",     32},
        {ScreenId::WaterRecipePicker,     PickerPrefab<Pickers::WaterRecipes>(),       "Picker.WaterRecipe",      33},
        {ScreenId::WaterFilterPicker,     WaterFilterPickerScreen::Build,              "Picker.WaterFilter",      34},
        {ScreenId::DecorationSetup,   DecorationSetupScreen::Build,     {},             6},
        {ScreenId::ImageImport,       ImageImportScreen::Build,         "Picture.ImportTitle", 13},
        {ScreenId::ColourPicker,      ColourPickerScreen::Build,        "Colour.Title", 15},
        {ScreenId::Busy,              BusyScreen::Build,                {},             18},
        {ScreenId::VideoClip,         VideoClipScreen::Build,           {},             20},
        {ScreenId::FishColours,       FishColourScreen::Build,          "Fish.ColoursTitle", 28},
        {ScreenId::ImageNotice,       ImageNoticeScreen::Build,         {},             27},
        {ScreenId::Options,           OptionsScreen::Build,             "Option.Title", 12},
        {ScreenId::Help,              HelpScreen::Build,                "Action.Help",  21},
        {ScreenId::TankDetails,       TankDetailsScreen::Build,         {},             35},
        {ScreenId::WaterParameters,   WaterParameterScreen::Build,      "Water.ParametersTitle", 29},
        {ScreenId::WorkshopUpload,    WorkshopUploadScreen::Build,      "Workshop.FormTitle", 22},
        {ScreenId::Home,              HomeScreen::Build,                "Home.Title",   38},
        {ScreenId::TitleMenu,         TitleMenuScreen::Build,           {},             30},
        {ScreenId::DiveSitePicker,    DiveSitePickerScreen::Build,      "Home.DiveSites", 37},
        {ScreenId::DiveSiteStorePicker, NewDiveSiteScreen::Build,       "Dive.New",     36},
        {ScreenId::StagePicker,       StagePickerScreen::Build,         "Home.Stages",  39},
        {ScreenId::StageStatus,       StageStatusScreen::Build,         {},             40},
        {ScreenId::FileBrowser,       FileBrowserScreen::Build,         {}},
    };
    // clang-format on
    return Rows;
}

}
