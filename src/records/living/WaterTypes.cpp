/*
 * Turns a set of water types into list filters or a display text, testing the bit of each type
 * separately, so Both gives two filters but one combined text.
 */
#include "records/living/WaterTypes.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/WaterKeys.h"

namespace game {

std::vector<ItemKind> ToItemKinds(WaterTypes types) {
    std::vector<ItemKind> kinds;
    // None matches neither type and gives an empty list.
    for (auto type : {WaterType::Salt, WaterType::Fresh})
        if (Includes(types, type)) kinds.push_back(ToItemKind(type));
    return kinds;
}

static std::string_view KeyOf(WaterTypes types) {
    bool fresh = Includes(types, WaterType::Fresh);
    if (Includes(types, WaterType::Salt)) return fresh ? WaterKeys::FreshOrSalt : WaterKeys::Salt;
    return fresh ? WaterKeys::Fresh : CommonKeys::Unknown;
}

Text WaterTypesText(WaterTypes types, ServiceContainer& context) { return LocalizedText::Create(KeyOf(types), context); }

}
