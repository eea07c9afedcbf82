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
    Ref<Shared> content = target.DiveSiteContent();
    if (!content) content = target.TankContent();
    if (target.Kind() == lastKind_ && content == lastContent_.Lock()) return;
    lastKind_ = target.Kind();
    lastContent_ = content;
    context_.Resolve<IGameApi>().SetCurrentTarget(target);
}

}
