/*
 * Runs a dive site while a host shows it: stocks it with fish, draws its map and passes on what
 * the diver observes or scans. The host is attached first, the scene is filled once that host is
 * ready, reports follow during the dive, and clearing undoes it all. Record and host are held
 * weakly, and the stage is looked up afresh for each use, so a stage that ends or changes is
 * noticed without any reset here.
 */
#include "scenes/dives/SceneDiveSite.h"
#include "api/IGameState.h"
#include "core/ServiceContainer.h"
#include "creatures/fish/CreatureFactory.h"
#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/ScanTargets.h"
#include "modules/dives/DiveSite.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/dives/SiteFish.h"
#include "scenes/dives/SiteMap.h"
#include "state/stages/DiveStage.h"
#include "world/WorldShell.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

static constexpr std::int32_t NoKind = -1;
/// Crossing a site takes the diver half a minute, and a minute in the open sea.
static constexpr float SwimmingBoost = 3;

SceneDiveSite::SceneDiveSite(const ServiceSetup<DiveSiteModule>& setup) : StatelessBehaviour(setup), site_(&setup.record) {}

SceneDiveSite::~SceneDiveSite() = default;

SceneDiveSite& SceneDiveSite::Of(const DiveSite& site) { return dynamic_cast<SceneDiveSite&>(site.GetService()); }

Ref<DiveSiteSceneHost> SceneDiveSite::GetHost() const { return engine::Alive(host_) ? host_.Lock() : nullptr; }

bool SceneDiveSite::HostReady() const { return engine::Alive(host_) && host_->AllPartsReady(); }

void SceneDiveSite::AttachHost(const Ref<DiveSiteSceneHost>& host) { host_ = host; }

std::int32_t SceneDiveSite::GetKind() const {
    auto site = site_.Lock();
    return site ? std::int32_t(site->GetData().code) : NoKind;
}

Ref<DiveStage> SceneDiveSite::FindStage() const {
    auto site = site_.Lock();
    return site ? DiveStage::At(*site) : nullptr;
}

// Turns false as soon as the stage is finished, which also switches GetActivityMode back to
// exploring.
bool SceneDiveSite::UsesSecondLook() const {
    auto stage = FindStage();
    return stage && stage->IsForScanning() && !stage->IsFinished();
}

void SceneDiveSite::OnHostReady() {
    auto host = GetHost();
    DiveCamera::Of(host->GetWorld()).boost = SwimmingBoost;
    map_ = DrawSiteMap(*host);
    AddFish(*host);
    if (host->GetActivityMode() != DiveActivity::Scan) return;
    // Earlier scans must be restored before FollowScans counts, or the stage would be told of too
    // few.
    if (auto stage = FindStage()) host->Targets().RestoreScanned(stage->Goal().Scans().scanned);
    FollowScans();
}

void SceneDiveSite::OnHostCleared() {
    host_ = {};
    input_ = {};
    fish_.clear();
    // The member is emptied in the same step, so GetMap gives null afterwards and not a destroyed
    // texture.
    if (map_) Object::Destroy(std::exchange(map_, {}));
}

// The fish

void SceneDiveSite::AddFish(DiveSiteSceneHost& host) {
    auto site = site_.Lock();
    if (!site) return;
    auto& catalogue = *site->Context().Resolve<SceneCatalogue>().creatures;
    for (auto key : SiteLife::SpeciesAt(site->GetData().code)) {
        const auto species = catalogue.Get({IdentityKind::Species, key});
        const auto size = species->adultLength;
        // Two variants are enough to tell fish apart, and each further one has its own skin to bake.
        const int variants = std::clamp(species->choiceCount, 1, 2);
        // The count runs down to 1 and its remainder picks the variant: 6 fish with 2 variants get
        // 0, 1, 0, 1, 0, 1. The lower clamp of 1 also keeps the remainder from dividing by zero.
        for (int count = SiteLife::CountFor(size); count > 0; --count) {
            auto creature = CreatureFactory::SpawnByName(key, &host, {.variant = count % variants, .size = size});
            auto fish = New<SiteFish>(species->identity);
            // Creature and holder are linked both ways: observations arrive with the holder, and
            // Report needs the creature from it.
            creature->SetHolder(fish);
            fish->SetOccupant(creature);
            fish_.push_back(fish);
        }
    }
}

void SceneDiveSite::ReportObservation(float progress, const Ref<ICreatureHolder>& observed) {
    auto fish = As<SiteFish>(observed);
    // Report has effects of its own, so it comes last, after the cheap tests. A fish that was new
    // to nobody stays unmarked and is reported again at the next full observation.
    if (!fish || fish->isKnown || progress < 1 || !Report(*fish)) return;
    fish->isKnown = true;
    host_->GetWorld().Audio().PlaySound(SoundId::Scan);
}

bool SceneDiveSite::Report(const SiteFish& fish) const {
    auto site = site_.Lock();
    auto creature = fish.GetCreature();
    if (!site || !creature) return false;
    // The offer and the stage's report are made separately before they are combined. Joined in one
    // condition, a successful offer would skip the stage.
    const bool isOffered = host_->GetWorld().GetShell().OfferCreature(*creature);
    auto stage = FindStage();
    // A scanning stage takes its progress from FollowScans, so observed fish are kept from it.
    const bool isNewToStage =
        stage && !stage->IsForScanning() && stage->Goal().ReportObserved({fish.species, creature->GetSize(), creature->GetSeed()});
    return isOffered || isNewToStage;
}

// The things to scan

void SceneDiveSite::FollowScans() {
    auto host = GetHost();
    const int left = host->Targets().GetTargetCount();
    // This comes before the stage is looked up, so a site without a stage also falls back to
    // exploring.
    if (left == 0) host->SetActivityMode(DiveActivity::Explore);
    auto stage = FindStage();
    if (!stage || !stage->IsForScanning()) return;
    auto& scanned = host->Targets().Scanned();
    // The total is rebuilt from what is left and what is done: 3 left and 2 scanned give 5.
    stage->Goal().ReportScans({.scanned = scanned, .total = left + int(scanned.size())});
}

}
