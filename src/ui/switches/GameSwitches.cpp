#include "ui/switches/GameSwitches.h"
#include "api/IGameState.h"
#include "modules/changers/WaterChanger.h"
#include "modules/dosing/DosingChannel.h"
#include "modules/filters/WaterFilter.h"
#include "modules/regulators/Regulator.h"
#include "settings/player/IPlayerSettings.h"
#include "steam/SteamScreenshots.h"
#include "ui/switches/ModeSwitch.h"
#include "ui/switches/ViewSwitches.h"

namespace game {

namespace {

/// A switch of the view. `IsInverted`: it is on while the view's own switch is off.
template <ViewSwitch<bool> ViewSwitches::*Switch, bool IsInverted = false>
constexpr ViewSwitchRow ViewRow(std::string_view nameKey, std::string_view hintKey) {
    return {.nameKey = nameKey,
            .hintKey = hintKey,
            .isOn = [](ViewSwitches& view, ModeSwitch&) { return (view.*Switch).Get() != IsInverted; },
            .observe = [](ViewSwitches& view, ModeSwitch&, const RowObserver& observe) { observe((view.*Switch).Observable()); },
            .set = [](ViewSwitches& view, ModeSwitch& modes,
                      bool on) { return (view.*Switch).TrySet(on != IsInverted, modes.GetGame().Get()) == SwitchCheck::Allowed; }};
}

bool SetPause(ViewSwitches& view, ModeSwitch& modes, bool on) {
    auto game = modes.GetGame();
    if (view.pause.TrySet(on, game.Get()) != SwitchCheck::Allowed) return false;
    if (on && game) game->GetTally().OnGamePaused();
    return true;
}

template <class Device> constexpr FlagRow<Device> DeviceRow(std::string_view hintKey) {
    return {.hintKey = hintKey,
            .isOn = [](Device& device) { return device.enabled.Get(); },
            .observe = [](Device& device, const RowObserver& observe) { observe(device.enabled.Observable()); },
            .set = [](Device& device, bool on) { return device.enabled.Set(on) == ChangeStatus::Done; }};
}

constexpr FlagRow<ScheduledItem> ScheduleRow(std::string_view hintKey) {
    return {.hintKey = hintKey,
            .isOn = [](ScheduledItem& item) { return item.IsEnabled(); },
            .observe = [](ScheduledItem& item, const RowObserver& observe) { observe(item.ObservableEnabled()); },
            .set =
                [](ScheduledItem& item, bool on) {
                    item.SetEnabled(on);
                    return true;
                }};
}

void SetPictureFolder(IPlayerSettings& settings, IPictureFolderChooser& chooser, bool on, std::function<void(bool)> done) {
    if (on) return chooser.ChoosePictureFolder(std::move(done));
    settings.SetFolderByName({});
    done(true);
}

}

constexpr ViewSwitchRow PauseSwitch = [] {
    auto row = ViewRow<&ViewSwitches::pause>("Control.Pause", "Control.PauseHint");
    row.set = &SetPause;
    return row;
}();
constexpr ViewSwitchRow WalkSwitch = ViewRow<&ViewSwitches::walkMode>("Control.Walk", "Control.WalkHint");
constexpr ViewSwitchRow FrontViewSwitch = ViewRow<&ViewSwitches::frontView>("Control.FrontView", "Control.FrontViewHint");
constexpr ViewSwitchRow DaylightSwitch = ViewRow<&ViewSwitches::nightMode, true>("Control.Daylight", "Control.DaylightHint");
constexpr ViewSwitchRow RoomSwitch = ViewRow<&ViewSwitches::roomShown>({}, "Control.ShowRoomHint");

constexpr FlagRow<IPlayerSettings, IPictureFolderChooser> PictureFolderSwitch{
    .nameKey = "Picture.UseFolder",
    .hintKey = "Picture.UseFolderHint",
    .isOn = [](IPlayerSettings& settings, IPictureFolderChooser&) { return !settings.Folder().Value().IsEmpty(); },
    .observe = [](IPlayerSettings& settings, IPictureFolderChooser&, const RowObserver& observe) { observe(settings.Folder()); },
    .request = &SetPictureFolder,
};
constexpr FlagRow<SteamScreenshots> SteamPicturesSwitch{
    .nameKey = "Picture.UseSteam",
    .hintKey = "Picture.UseSteamHint",
    .isOn = [](SteamScreenshots& pictures) { return pictures.IsEnabled().Value(); },
    .observe = [](SteamScreenshots& pictures, const RowObserver& observe) { observe(pictures.IsEnabled()); },
    .set =
        [](SteamScreenshots& pictures, bool on) {
            pictures.IsEnabled().Set(on);
            return true;
        },
};

constexpr FlagRow<WaterFilter> FilterSwitch = DeviceRow<WaterFilter>("Filter.SwitchHint");
constexpr FlagRow<Regulator> RegulatorSwitch = DeviceRow<Regulator>("Device.SwitchHint");
constexpr FlagRow<WaterChanger> WaterChangerSwitch = DeviceRow<WaterChanger>("Device.ChangerSwitchHint");
constexpr FlagRow<ScheduledItem> ChangerPlanSwitch = ScheduleRow("Device.ChangerPlanSwitchHint");
constexpr FlagRow<ScheduledItem> DosingSwitch = ScheduleRow("Device.DosingSwitchHint");
constexpr FlagRow<DosingChannel> DailyDoseSwitch{
    .nameKey = "Device.DosingDaily",
    .hintKey = "Device.DosingDailyHint",
    .isOn = [](DosingChannel& channel) { return channel.IsDaily(); },
    .observe = [](DosingChannel& channel, const RowObserver& observe) { observe(channel.ObservableDaily()); },
    .set =
        [](DosingChannel& channel, bool on) {
            channel.SetDaily(on);
            return true;
        },
};

}
