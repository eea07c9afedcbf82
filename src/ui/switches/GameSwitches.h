#pragma once
#include "ui/switches/FlagSource.h"

namespace game {

class DosingChannel;
class IPictureFolderChooser;
class IPlayerSettings;
class ModeSwitch;
class Regulator;
class ScheduledItem;
class SteamScreenshots;
class ViewSwitches;
class WaterChanger;
class WaterFilter;

// The switches of all panels:
//
//     toggle->SetSource(New<FlagSource<WaterFilter>>(context, FilterSwitch, filter));

// The view
using ViewSwitchRow = FlagRow<ViewSwitches, ModeSwitch>;
extern const ViewSwitchRow PauseSwitch;
extern const ViewSwitchRow WalkSwitch;
extern const ViewSwitchRow FrontViewSwitch;
extern const ViewSwitchRow DaylightSwitch;
extern const ViewSwitchRow RoomSwitch;

// Where pictures go
/// Switching it on lets the player choose a folder.
extern const FlagRow<IPlayerSettings, IPictureFolderChooser> PictureFolderSwitch;
extern const FlagRow<SteamScreenshots> SteamPicturesSwitch;

// Devices
extern const FlagRow<WaterFilter> FilterSwitch;
extern const FlagRow<Regulator> RegulatorSwitch;
extern const FlagRow<WaterChanger> WaterChangerSwitch;
/// For one plan of a water changer.
extern const FlagRow<ScheduledItem> ChangerPlanSwitch;
/// For one treatment of a dosing unit.
extern const FlagRow<ScheduledItem> DosingSwitch;
extern const FlagRow<DosingChannel> DailyDoseSwitch;

/// Lets the player choose the folder for pictures: the panel with the switch implements it.
class IPictureFolderChooser : public virtual Shared {
public:
    /// `done` gets whether a folder was chosen.
    virtual void ChoosePictureFolder(std::function<void(bool)> done) = 0;
};

}
