/*
 * Carries the player's game from the first frame to the end of the program. `Create` composes the
 * services and keeps the game service; `Start` surveys the save slots, loads the settings, and
 * then opens the title menu or loads a game. Whenever the game service changes games, its
 * `stateChanged` handler stops the old one and starts the new one. Pausing and quitting save
 * through the same service.
 */
#include "player/AppRoot.h"
#include "api/IGameState.h"
#include "api/IUiService.h"
#include "core/SceneInstance.h"
#include "core/services/AppServices.h"
#include "core/services/ErrorReporter.h"
#include "persistence/web/WebSettings.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "settings/player/IPlayerSettings.h"
#include "state/slots/GameStateService.h"
#include "state/slots/SlotSurvey.h"
#include "state/target/TargetRef.h"
#include "tank/TankSet.h"
#include "text/messages/Message.h"
#include "text/messages/OutcomeText.h"
#include "ui/panels/TitleMenuRequest.h"
#include "ui/panels/UiManager.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

// `old` is null when no game ran before.
static void SwitchGames(const Ref<IGameState>& old, const Ref<IGameState>& game) {
    if (old) old->Stop();
    game->Start();
}

/// The planted tank takes the place of the tanks that the game began with.
static void GiveFirstTank(const Ref<IGameState>& game) {
    auto& tanks = game->GetTankSet();
    // A copy taken before the planted tank arrives, so the loop below can't remove that one, and
    // removing doesn't disturb the iteration.
    const auto bare = tanks.Items().ToArray();
    auto planted = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    if (!planted) return;
    // The target moves before the bare tanks go, so it is not left on a removed tank.
    game->SetTarget(TargetRef::ForTank(planted), TargetNotice::Silent);
    for (auto& tank : bare) tanks.Remove(tank);
}

/// Does the same, and gives the first free game a planted tank to begin with.
static void SwitchGamesOfNewPlayer(const Ref<IGameState>& old, const Ref<IGameState>& game, bool& hasPlayedFreely) {
    SwitchGames(old, game);
    if (hasPlayedFreely || !IsUnstaged(game->Kind())) return;
    // Set before the tank is given, so a failed attempt is not repeated with the next game. A
    // staged game leaves it false: staged, free, free gives only the second game a tank.
    hasPlayedFreely = true;
    if (game->TanksLoaded()) ReportErrors(game->Context(), typeid(AppRoot), [&] { GiveFirstTank(game); });
}

/// Returns whether the player has a free game. One that can't be read counts as one.
static bool HasFreeGame(const SlotSurvey& survey) {
    // The survey must have run. A readable staged game doesn't count, so a player with nothing
    // else still gets the planted tank.
    return std::ranges::any_of(AllSaveSlots, [&](SaveSlot slot) {
        const auto state = survey.StateOf(slot);
        if (IsLoadable(state)) return IsUnstaged(survey.ResultOf(slot).value->kind);
        return state != SlotState::Empty;
    });
}

Ref<AppRoot> AppRoot::Create(ServiceContainer& services, StartUp startUp, GameContent content, Interface interface) {
    auto object = New<engine::GameObject>("Root");
    auto root = object->AddComponent<AppRoot>(services, startUp);
    ComposeServices(services, *object, content, interface);
    root->games_ = &services.Resolve<GameStateService>();
    // `Start` may replace this handler, but only before it opens the menu or loads a game.
    root->games_->Settings().stateChanged = SwitchGames;
    return root;
}

void AppRoot::Start() {
    if (startUp_ == StartUp::ServicesOnly) return;
    SlotSurvey survey(services_);
    survey.Run();
    survey.SelectLatestSlot();
    services_.Resolve<IPlayerSettings>().Load(survey.GetSettingsTakeOver());
    survey.ArchiveSummaries();
    if (startUp_ == StartUp::Welcome && !HasFreeGame(survey)) {
        // The flag lives inside the handler and so lasts from one change of games to the next.
        games_->Settings().stateChanged = [hasPlayedFreely = false](auto& old, auto& game) mutable {
            SwitchGamesOfNewPlayer(old, game, hasPlayedFreely);
        };
    }
    if (startUp_ == StartUp::Welcome && services_.Find<UiManager>())
        services_.Resolve<UiManager>().Open(New<TitleMenuRequest>(services_, TitleOpening::AtStart));
    else games_->Load();
}

void AppRoot::OnApplicationPause(bool paused) {
    if (games_) games_->SaveIfSet(paused);
}

Outcome AppRoot::SaveAtRest() {
    if (!games_) return {};
    // Without a world or a current tank host nothing can be held or falling, and the save follows
    // directly.
    if (auto world = SceneInstance<WorldManager>::Find(); world && world->CurrentHost()) {
        auto& contents = world->CurrentHost()->Contents();
        for (auto& item : contents.SceneObjects())
            if (item->IsHeld()) item->SetHeld(false);
        // Comes after the release, so that items just let go settle too.
        contents.SettleAll();
    }
    return games_->TrySave(SaveUrgency::Forced);
}

bool AppRoot::TrySaveToQuit() {
    const auto saved = SaveAtRest();
    // Overwritten by each attempt: a success followed by a failure leaves it false, and
    // `OnApplicationQuit` then saves once more.
    isSavedToQuit_ = saved.Succeeded();
    if (isSavedToQuit_) return true;
    constexpr Message<Text> question{"Game.QuitUnsaved"};
    const auto reason = LocalizedText::Create(OutcomeText::KeyFor(saved.Kind()), services_);
    // The answer comes later through the callback. Until then the false returned below keeps the
    // window open.
    services_.Resolve<IUiService>().AskConfirmation(question(reason, services_), [this] { services_.Resolve<IAppServices>().Quit(); });
    return false;
}

void AppRoot::OnApplicationQuit() {
    if (!isSavedToQuit_) (void)SaveAtRest();
    // Raised after the save, so the save itself still runs with the flag down.
    if (games_) *services_.Resolve<WebSettings>().isClosing = true;
}

void AppRoot::OnDestroy() {
    if (games_) games_->Dispose();
}

}
