#include "ui/lists/ListSettings.h"
#include "api/IGameControls.h"
#include "core/ServiceContainer.h"

namespace game {

const ListSettings::KindSets& ListSettings::GetKindSets(GameListKind list, ServiceContainer& context) {
    if (auto known = kindSets_.find(list); known != kindSets_.end()) return known->second;
    auto content = context.Find<IGameControls>();
    return kindSets_.emplace(list, content ? content->GetFixedKindGroups(list) : KindSets()).first->second;
}

}
