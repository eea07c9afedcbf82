#include "state/slots/GameApiProxy.h"
#include "api/IGameApi.h"
#include "api/IGameStateService.h"
#include "modules/decorations/DecorationGroup.h"
#include "records/catalogue/ModuleLinks.h"
#include "tank/ITankModel.h"
#include "tank/TankOrRecordTarget.h"

namespace game {

Ref<DecorationLink> GameApiProxy::FindByIdentity(const TypedValue& identity) const {
    if (identity.GetKind() == IdentityKind::DecorationModel) return context_.Resolve<ModuleLinks>().Find<DecorationData>(identity);
    if (identity.GetKind() != IdentityKind::DecorationGroup) return {};
    auto game = context_.Resolve<IGameStateService>().CurrentGameState();
    return game ? FindDecorationLink(*game, identity) : nullptr;
}

void GameApiProxy::SetCurrentTarget(const TankOrRecordTarget& target) {
    Ref<Shared> service = target.DiveSiteService();
    if (!service) service = target.TankService();
    if (target.Kind() == lastKind_ && service == lastService_.Lock()) return;
    lastKind_ = target.Kind();
    lastService_ = service;
    context_.Resolve<IGameApi>().SetCurrentTarget(target);
}

}
