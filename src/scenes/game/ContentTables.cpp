#include "scenes/game/ContentTables.h"
#include "api/IGameState.h"
#include "content/BuiltInOptions.h"
#include "core/ServiceContainer.h"
#include "core/services/ErrorReporter.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/dives/DiveSiteContent.h"
#include "scenes/game/Facades.h"
#include "scenes/game/GameScene.h"
#include "scenes/game/ModuleContents.h"
#include "scenes/game/SceneStageContent.h"
#include "scenes/game/SceneViews.h"
#include "scenes/pictures/ContentPictures.h"
#include "scenes/pictures/TankPreviews.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/tank/TankContent.h"
#include "tank/TankOrRecordTarget.h"
#include "world/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

ContentTables& ContentTables::Register(ServiceContainer& services) {
    auto tables = New<ContentTables>(services);
    services.Register<IGameApi, ContentTables>(tables);
    services.Register<TypedHandlerService>(New<TypedHandlerService>(services));
    services.Register<InputQueryService>(New<InputQueryService>());
    services.Register<DefinitionHandlerHostService>(New<DefinitionHandlerHostService>(services));
    // TODO(options): the options that act on the world.
    services.Register<IContentOptions>(New<BuiltInOptions>(services));
    services.Register<IStageContent>(New<SceneStageContent>(services));
    services.Register<IPreviewSource>(New<TankPreviews>());
    RegisterModuleContents(services, SceneCatalogue::Register(services));
    return *tables;
}

ContentTables::ContentTables(ServiceContainer& context)
    : context_(context), pictures_(std::make_unique<ContentPictures>(context)), views_(std::make_unique<SceneViews>()) {}

ContentTables::~ContentTables() = default;

void ContentTables::Start() { CreateGameScene(context_); }

std::vector<StoredTank> ContentTables::GetStoredTanks(CatalogueScope) const { return StartingTanks::All(); }

void ContentTables::InstallGameState(const Ref<IGameState>&, const Ref<IGameState>& game, std::uint16_t version,
                                     std::function<void()> start) {
    WorldManager::Instance()->Options().ApplyDefaultOptions();
    SetCurrentTarget({});
    ReportErrors(context_, typeid(*this), [&] {
        pictures_->DeleteOutdatedPictures(*game, version);
        pictures_->PrunePictures(*game);
    });
    if (start) start();
}

void ContentTables::SetCurrentTarget(const TankOrRecordTarget& target) {
    shown_ = target.TankContent();
    if (auto site = dynamic_cast<DiveSiteContent*>(target.DiveSiteContent())) WorldManager::Instance()->ShowDiveSite(site);
    else WorldManager::Instance()->ShowSource(dynamic_cast<TankContent*>(target.TankContent()));
}

void ContentTables::PublishPair(const TankOrRecordTarget& discarded) {
    auto content = dynamic_cast<TankContent*>(discarded.TankContent());
    if (!content) return;
    // A host stores a last picture when it is taken down, so that comes first.
    if (shown_.Peek() == content) SetCurrentTarget({});
    if (auto game = content->Tank().Owner()) pictures_->DeleteTankPicture(*game, discarded.Identity());
}

void ContentTables::OnEntryExpired(const TypedValue& species, IGameState& game) {
    context_.Resolve<SceneCatalogue>().creatures->ForgetBredCreature(species);
    pictures_->DeleteDesignPicture(game, species.GetKey());
}

}
