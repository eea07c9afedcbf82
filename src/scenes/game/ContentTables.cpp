/*
 * Sets up the services that the game's content is reached through, and keeps the shown place and
 * the stored pictures in step with the game state. Registration comes first, then the start of the
 * scene, then the installing of a game, which tidies its pictures and draws the missing ones
 * before play begins. Later calls switch the shown tank or dive site, or remove pictures whose
 * subject is gone. The service now on show is remembered, so that discarding it can first take it
 * off the screen.
 */
#include "scenes/game/ContentTables.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "api/IScreenEventListener.h"
#include "core/ServiceContainer.h"
#include "core/services/ErrorReporter.h"
#include "genome/FishDesign.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/controls/WorldControls.h"
#include "scenes/dives/SceneDiveSite.h"
#include "scenes/game/DefinitionHandlerHostService.h"
#include "scenes/game/GameScene.h"
#include "scenes/game/InputQueryService.h"
#include "scenes/game/ModuleContents.h"
#include "scenes/game/SceneStageContent.h"
#include "scenes/game/TypedHandlerService.h"
#include "scenes/options/SceneOptions.h"
#include "scenes/pictures/ContentPictures.h"
#include "scenes/pictures/TankPreviews.h"
#include "scenes/pictures/ThumbnailBatch.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/tank/SceneTank.h"
#include "tank/TankOrRecordTarget.h"
#include "world/WorldShell.h"
#include "world/manager/WorldManager.h"

namespace game {

/// Returns the service of the tank or the dive site, or null.
static IRecordService* ServiceOf(const TankOrRecordTarget& target) {
    if (target.TankService()) return target.TankService();
    return target.DiveSiteService();
}

ContentTables& ContentTables::Register(ServiceContainer& services) {
    auto tables = New<ContentTables>(services);
    services.Register<IGameApi, ContentTables>(tables);
    services.Register<TypedHandlerService>(New<TypedHandlerService>(services));
    services.Register<InputQueryService>(New<InputQueryService>());
    services.Register<DefinitionHandlerHostService>(New<DefinitionHandlerHostService>(services));
    services.Register<IGameControls>(New<WorldControls>(services));
    services.Register<IContentOptions, SceneOptions>(New<SceneOptions>(services));
    services.Register<IStageContent>(New<SceneStageContent>(services));
    services.Register<IPreviewSource>(New<TankPreviews>());
    // The catalogue is registered while the arguments are evaluated, so it is in place before the
    // module contents that receive it.
    RegisterModuleContents(services, SceneCatalogue::Register(services));
    return *tables;
}

ContentTables::ContentTables(ServiceContainer& context) : context_(context), pictures_(std::make_unique<ContentPictures>(context)) {}

ContentTables::~ContentTables() = default;

void ContentTables::Start() {
    CreateGameScene(context_);
    context_.Resolve<TypedHandlerService>().SetScreenListener(New<IScreenEventListener>());
}

std::vector<StoredTank> ContentTables::GetStoredTanks(CatalogueScope) const { return StartingTanks::All(); }

void ContentTables::InstallGameState(const Ref<IGameState>&, const Ref<IGameState>& game, std::uint16_t version,
                                     std::function<void()> start) {
    SceneOptions::ApplyDefaults();
    // The place shown before is dropped first, ahead of the picture work for the new game.
    SetCurrentTarget({});
    ReportErrors(context_, typeid(*this), [&] {
        // The deletions come before BeginRefreshTask, which lists species without a picture and so
        // draws the deleted ones again.
        if (context_.Resolve<SceneOptions>().TakeContentRefresh()) pictures_->DeleteSpeciesPictures(*game, version);
        if (version < SceneOptions::FirstVersionWithPresentFish) pictures_->DeleteBredFishPictures(*game);
        pictures_->PrunePictures(*game);
    });
    // This stands outside the guarded block, which covers the tidying alone.
    BeginRefreshTask(game, std::move(start));
}

void ContentTables::BeginRefreshTask(const Ref<IGameState>& game, std::function<void()> start) {
    // Calling an empty std::function throws, so a missing callback is replaced by one that does
    // nothing.
    if (!start) start = [] {};
    const auto designs = pictures_->ListSpeciesWithoutPicture(*game);
    // With nothing to draw, the game starts at once and no timed operation is run.
    if (designs.empty()) return start();

    // The task outlasts this call, so it takes copies of the pictures object and the list. The
    // game is held weakly, so that a long batch does not keep a closed game alive.
    auto batch = New<ThumbnailBatch>(int(designs.size()), [pictures = *pictures_, designs, owner = WeakRef<IGameState>(game)](int index) {
        auto live = owner.Lock();
        // Once the game is gone, the remaining pictures count as not made.
        return live && pictures.EnsureDesignThumbnail(designs[index], *live);
    });
    constexpr float ShareOfLoading = 0.5f;   // the rest of the bar is for the tank, which comes next
    // The callbacks share the batch and so keep it alive until the operation lets go of them. A
    // batch that is half done reports 0.25 on the loading bar.
    WorldManager::Instance()->GetShell().RunTimedOperation({
        .cover = [batch] { batch->Start(); },
        .reveal = std::move(start),
        .isReady = [batch] { return batch->IsComplete(); },
        .getProgress = [batch] { return batch->GetProgress() * ShareOfLoading; },
    });
}

void ContentTables::SetCurrentTarget(const TankOrRecordTarget& target) {
    // PublishPair compares against this to see whether the discarded place is the one on show.
    shown_ = ServiceOf(target);
    // A dynamic_cast of null gives null, so an empty target falls through to ShowSource with null.
    if (auto site = dynamic_cast<SceneDiveSite*>(target.DiveSiteService())) WorldManager::Instance()->ShowDiveSite(site);
    else WorldManager::Instance()->ShowSource(dynamic_cast<SceneTank*>(target.TankService()));
}

void ContentTables::PublishPair(const TankOrRecordTarget& discarded) {
    auto service = ServiceOf(discarded);
    if (!service) return;
    // A host stores a last thumbnail when it is taken down, so that comes first.
    if (shown_.Peek() == service) SetCurrentTarget({});
    auto tank = dynamic_cast<SceneTank*>(service);
    // A tank knows the game that owns it, which need not be the current one. For a dive site the
    // current game is used. Without a game there is no picture to remove.
    auto game = tank ? tank->GetTank().Owner() : context_.Resolve<IGameStateService>().CurrentGameState();
    if (!game) return;
    if (tank) pictures_->DeleteTankPicture(*game, discarded.Identity());
    else pictures_->DeleteDiveSitePicture(*game, discarded.Identity());
}

void ContentTables::OnBredSpeciesKept(const TypedValue& species) {
    auto game = context_.Resolve<IGameStateService>().CurrentGameState();
    // The cast gives null for an entry that is not a bred fish, and then nothing is drawn.
    auto entry = As<BredFishEntry>(context_.Resolve<SceneCatalogue>().creatures->GetData(species));
    // Drawing the picture now means the next BeginRefreshTask has one less to make during loading.
    if (game && entry) ReportErrors(context_, typeid(*this), [&] { pictures_->EnsureDesignThumbnail(entry->GetDesign(), *game); });
}

void ContentTables::OnEntryExpired(const TypedValue& species, IGameState& game) {
    // The catalogue entry and the picture are kept apart, so both must be removed. The game is
    // passed in because the entry may belong to one that is not current.
    context_.Resolve<SceneCatalogue>().creatures->ForgetBredCreature(species);
    pictures_->DeleteDesignPicture(game, species.GetKey());
}

}
