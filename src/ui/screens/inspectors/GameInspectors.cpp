#include "settings/player/IPlayerSettings.h"
#include "steam/SteamService.h"
#include "ui/controllers/WatchingController.h"
#include "ui/screens/inspectors/InspectorHelp.h"
#include "ui/screens/inspectors/Inspectors.h"
#include "ui/switches/GameSwitches.h"

namespace game {

using namespace Inspectors;

namespace {

Ref<IGameState> FindGame(UiService& ui) { return ui.GetGame(); }

using Game = const Inspected<IGameState>&;

// Watching the tank

template <const ViewSwitchRow& Row> Ref<IFlagSource> ViewSource(Game it) {
    return New<FlagSource<ViewSwitches, ModeSwitch>>(it.Context(), Row, it.ui.switches, it.ui.modes);
}
Ref<IFlagSource> FolderSource(Game it) {
    if (!it.ui.watching->pictures.chooseFolder) return {};
    using Source = FlagSource<IPlayerSettings, IPictureFolderChooser>;
    return New<Source>(it.Context(), PictureFolderSwitch, &it.Context().Resolve<IPlayerSettings>(),
                       static_cast<IPictureFolderChooser*>(it.ui.watching.Get()));
}
Ref<IFlagSource> SteamSource(Game it) {
    auto steam = it.Context().Find<SteamService>();
    if (!steam || !steam->IsAvailable()) return {};
    return New<FlagSource<SteamScreenshots>>(it.Context(), SteamPicturesSwitch, &steam->Screenshots());
}

constexpr InspectorSwitch<IGameState> WatchingSwitches[] = {ViewSource<PauseSwitch>, ViewSource<WalkSwitch>, FolderSource, SteamSource};

constexpr InspectorSwitch<IGameState> DiveWatchingSwitches[] = {ViewSource<PauseSwitch>, FolderSource, SteamSource};

constexpr InspectorAction<IGameState> WatchingButtons[] = {
    {.look = ActionButtonLook::Wide,
     .icon = Icon::Camera,
     .captionKey = "Inspector.TakePicture",
     .hintKey = "Inspector.TakePictureHint",
     .run = [](Game it) { it.ui.watching->pictures.save(Dialogs::WithoutQuestion); },
     .isShown = [](Game it) { return bool(it.ui.watching->pictures.save); }},
};

const InspectorFacts<IGameState> WatchingFacts{
    .headingKey = "Action.View", .find = FindGame, .switches = WatchingSwitches, .actions = WatchingButtons};
const InspectorFacts<IGameState> DiveWatchingFacts{
    .headingKey = "Action.View", .find = FindGame, .switches = DiveWatchingSwitches, .actions = WatchingButtons};

}

Ref<ModePanel> Inspectors::BuildWatching(const Box& at) { return InspectorPanel<IGameState>::Build(at, WatchingFacts); }
Ref<ModePanel> Inspectors::BuildDiveWatching(const Box& at) { return InspectorPanel<IGameState>::Build(at, DiveWatchingFacts); }

}
