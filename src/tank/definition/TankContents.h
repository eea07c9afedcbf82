#pragma once
#include "base/Ref.h"
#include <cstdint>
#include <vector>

namespace game {

struct DecorationData;
struct DosingUnitData;
struct DressingData;
struct FishData;
struct GroundCoatingData;
struct GroundMaterialData;
struct RegulatorData;
struct RoomData;
struct SupplyData;
struct WallBackgroundData;
struct WaterChangerData;
struct WaterFilterData;
enum class MountClass : std::uint8_t;

/// The catalogue entries of the records that a new tank comes with. The single entries may be null.
struct TankContents {
    struct Wall {
        MountClass mountClass{};
        Ref<WallBackgroundData> background;
    };

    std::vector<Ref<FishData>> fish;
    std::vector<Ref<DecorationData>> decorations;
    Ref<DressingData> dressing;
    std::vector<Ref<GroundMaterialData>> groundMaterials;   ///< with fewer than two a new tank has no ground
    Ref<GroundCoatingData> groundCoating;
    std::vector<Wall> wallBackgrounds;
    std::vector<Ref<WaterFilterData>> waterFilters;
    std::vector<Ref<RegulatorData>> regulators;
    std::vector<Ref<WaterChangerData>> waterChangers;
    std::vector<Ref<DosingUnitData>> dosingUnits;
    std::vector<Ref<SupplyData>> supplies;
    Ref<RoomData> room;   ///< also selects the size of a new tank
};

}
