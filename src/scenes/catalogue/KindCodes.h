#pragma once
#include "api/kinds/ItemKind.h"
#include "genome/FishFamily.h"
#include "models/definitions/ModelDefinition.h"
#include "records/living/WaterTypes.h"

namespace game {

// How the codes of the scene's assets translate into those of the records.

constexpr ItemKind KindFor(FishFamily family) {
    if (family == FishFamily::Bred) return ItemKind::BredFish;
    if (family < FishFamily::Tetra || family > FishFamily::Goby) return ItemKind::OtherFish;
    return ItemKind(int(ItemKind::Tetra) + int(family) - int(FishFamily::Tetra));
}

/// `group` is one of the `ModelGroups`; anything else is OtherDecoration.
constexpr ItemKind KindForFlag(std::int32_t group) {
    switch (group) {
        case ModelGroups::Stone: return ItemKind::Stone;
        case ModelGroups::Wood: return ItemKind::Wood;
        case ModelGroups::Coral: return ItemKind::Coral;
        case ModelGroups::Plant: return ItemKind::Plant;
        case ModelGroups::Bubbler: return ItemKind::Bubbler;
        case ModelGroups::Ornament: return ItemKind::Ornament;
        default: return ItemKind::OtherDecoration;
    }
}

/// Returns whether one of the set bits has this kind.
constexpr bool GroupsInclude(std::int32_t groups, ItemKind kind) {
    for (int bit = 0; bit < 31; ++bit)
        if ((groups >> bit & 1) != 0 && KindForFlag(1 << bit) == kind) return true;
    return false;
}

constexpr std::int32_t SuitedWatersOf(WaterType type) { return type == WaterType::Fresh ? SuitedWaters::Fresh : SuitedWaters::Salt; }

/// `suitedWaters` has bits of `SuitedWaters`. The third bit means both types.
constexpr WaterTypes WaterTypesOf(std::int32_t suitedWaters) {
    const bool isFresh = (suitedWaters & SuitedWaters::Fresh) != 0, isSalt = (suitedWaters & SuitedWaters::Salt) != 0;
    if ((suitedWaters & 4) != 0 || (isFresh && isSalt)) return WaterTypes::Both;
    return isFresh ? WaterTypes::Fresh : isSalt ? WaterTypes::Salt : WaterTypes::None;
}

/// Returns whether `kind` is the filter of one of these types of water.
constexpr bool SelectsWater(ItemKind kind, WaterTypes types) {
    if (kind == ItemKind::FreshWater) return Includes(types, WaterType::Fresh);
    return kind == ItemKind::SaltWater && Includes(types, WaterType::Salt);
}

}
