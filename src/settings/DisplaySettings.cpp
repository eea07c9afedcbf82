/*
 * Reads and sets the resolution and full-screen mode through the engine's Screen, and reduces its
 * modes to a list for the player. If the warning is on, a handler also counts portrait frames
 * until it has warned, and then removes itself.
 */
#include "settings/DisplaySettings.h"
#include "api/IUiService.h"
#include "core/services/IAppServices.h"
#include "core/texts/LocalizedText.h"
#include "engine/view/Screen.h"
#include "engine/view/ScreenSystem.h"

namespace game {

using namespace engine;

std::vector<Resolution> BestOfEachSize(std::span<const Resolution> modes) {
    std::vector<Resolution> best;
    for (auto& mode : modes) {
        auto listed = std::ranges::find_if(best, [&](auto& other) { return HaveSameSize(mode, other); });
        if (listed == best.end()) best.push_back(mode);
        else if (mode.RefreshRate() >= listed->RefreshRate()) *listed = mode;
    }
    return best;
}

DisplaySettings::DisplaySettings(ServiceContainer& context, PortraitWarning warning) : context_(context) {
    if (warning == PortraitWarning::On)
        context.Resolve<IAppServices>().FrameHandlers().Add(Bind<&DisplaySettings::CheckPortraitWindow>(this));
}

Resolution DisplaySettings::GetCurrentResolution() const {
    auto resolution = Screen::CurrentResolution();
    resolution.width = Screen::Width();
    resolution.height = Screen::Height();
    return resolution;
}

std::vector<Resolution> DisplaySettings::GetResolutions(CurrentMode current) const {
    auto resolutions = BestOfEachSize(Screen::Resolutions());
    auto display = Screen::CurrentResolution();
    auto hasOtherRate = [&](auto& listed) { return HaveSameSize(listed, display) && listed.RefreshRate() != display.RefreshRate(); };
    // If the display runs at 60 Hz and its size is listed with 144, the 60 Hz mode is added at the
    // end. A size that isn't listed at all adds nothing.
    if (current == CurrentMode::Appended && std::ranges::any_of(resolutions, hasOtherRate)) resolutions.push_back(display);
    return resolutions;
}

void DisplaySettings::ApplyResolution(const Resolution& resolution) {
    // The refresh rate is passed on only for a full screen; a window gets the size and a rate of
    // 0.
    if (Screen::FullScreen()) Screen::SetResolution(resolution, true);
    else Screen::SetResolution({.width = resolution.width, .height = resolution.height, .refreshes = 0}, false);
}

bool DisplaySettings::IsFullScreen() const { return ScreenSystem::Current().NextMode().fullScreen; }
void DisplaySettings::SetFullScreen(bool fullScreen) { Screen::SetFullScreen(fullScreen); }

void DisplaySettings::CheckPortraitWindow() {
    // The counter rises only in portrait frames, because `||` stops before it otherwise. The 301st
    // such frame gets past this line.
    if (Screen::Height() <= Screen::Width() || ++portraitFrames_ <= PortraitFramesTolerated) return;
    // Must bind the same method and object as the constructor did, so that the handler is found.
    // Removing it keeps the warning from being repeated.
    context_.Resolve<IAppServices>().FrameHandlers().Remove(Bind<&DisplaySettings::CheckPortraitWindow>(this));
    context_.Resolve<IUiService>().ShowWarning(LocalizedText::Create("Error.PortraitWindow", context_));
}

}
