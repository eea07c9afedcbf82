/*
 * Links a dive site's record to the host that shows it, holding both weakly. A host is attached
 * first, and the getters then check on each call that it is still alive. Clearing drops the host
 * and the input together, so nothing carries over to the next visit.
 */
#include "scenes/dives/DiveSiteContent.h"
#include "dives/DiveSiteSceneHost.h"
#include "modules/dives/DiveSite.h"

namespace game {

constexpr std::int32_t NoKind = -1;

DiveSiteContent::DiveSiteContent(const ServiceSetup<DiveSiteModule>& setup) : StatelessBehaviour(setup), site_(&setup.record) {}

DiveSiteContent::~DiveSiteContent() = default;

DiveSiteContent& DiveSiteContent::Of(const DiveSite& site) { return dynamic_cast<DiveSiteContent&>(site.GetService()); }

Ref<DiveSiteSceneHost> DiveSiteContent::GetHost() const { return engine::Alive(host_) ? host_.Lock() : nullptr; }

bool DiveSiteContent::HostReady() const { return engine::Alive(host_) && host_->AllPartsReady(); }

void DiveSiteContent::AttachHost(const Ref<DiveSiteSceneHost>& host) { host_ = host; }

// The record may be gone before this service, and then the kind is -1.
std::int32_t DiveSiteContent::GetKind() const {
    auto site = site_.Lock();
    return site ? std::int32_t(site->GetData().code) : NoKind;
}

void DiveSiteContent::OnHostCleared() {
    host_ = {};
    input_ = {};
}

}
