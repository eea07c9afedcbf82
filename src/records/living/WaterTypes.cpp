#include "records/living/WaterTypes.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/WaterKeys.h"

namespace game {

std::vector<ItemKind> ToItemKinds(WaterTypes types) {
    std::vector<ItemKind> kinds;
    if (Includes(types, WaterType::Salt)) kinds.push_back(ItemKind::SaltWater);
    if (Includes(types, WaterType::Fresh)) kinds.push_back(ItemKind::FreshWater);
    return kinds;
}

static std::string_view KeyOf(WaterTypes types) {
    bool fresh = Includes(types, WaterType::Fresh);
    if (Includes(types, WaterType::Salt)) return fresh ? WaterKeys::FreshOrSalt : WaterKeys::Salt;
    return fresh ? WaterKeys::Fresh : CommonKeys::Unknown;
}

Text WaterTypesText(WaterTypes types, ServiceContainer& context) { return LocalizedText::Create(KeyOf(types), context); }

}
