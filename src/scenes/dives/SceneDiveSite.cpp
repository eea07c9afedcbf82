#include "scenes/dives/SceneDiveSite.h"
#include "dives/DiveSiteSceneHost.h"
#include "modules/dives/DiveSite.h"

namespace game {

constexpr std::int32_t NoKind = -1;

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

void SceneDiveSite::OnHostCleared() {
    host_ = {};
    input_ = {};
}

}
