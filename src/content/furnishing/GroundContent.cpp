#include "content/BuiltInContent.h"
#include "content/Registration.h"
#include "modules/ground/Ground.h"

namespace game {

namespace {

// clang-format off
constexpr NamedRow Coatings[]{
    {"1", "GroundCoating.AlgaeFilm"},
    {"2", "GroundCoating.Mulm"},
    {"3", "GroundCoating.Silt"},
};
constexpr NamedRow Materials[]{
    {"1", "GroundMaterial.FineSand"},
    {"2", "GroundMaterial.RiverSand"},
    {"3", "GroundMaterial.FineGravel"},
    {"4", "GroundMaterial.CoarseGravel"},
    {"5", "GroundMaterial.Soil"},
    {"6", "GroundMaterial.CrushedCoral"},
};
// clang-format on

/// Built-in grounds have no shape and are not drawn, so their tools change nothing.
class BuiltInGroundService final : public BuiltInService<GroundModule> {
public:
    using BuiltInService::BuiltInService;

    bool Blocks(GroundTool) const override { return false; }
    GroundStatus Use(GroundTool) override { return GroundStatus::Done; }
    bool BlocksPaintMaterial(const GroundMaterialData& material) const override {
        auto& own = GetRecord().GetItems();
        return std::none_of(own.begin(), own.end(), [&](auto& link) { return link->GetIdentity() == material.identity; });
    }
    GroundStatus PaintMaterial(const GroundMaterialData& material) override {
        return BlocksPaintMaterial(material) ? GroundStatus::Blocked : GroundStatus::Done;
    }

    std::vector<Ref<GroundCoatingData>> Coatings() const override {
        auto& all = GetRecord().Context().Resolve<DefinitionTable<GroundCoatingData>>().Entries();
        return {all.at(0), all.at(1)};
    }
    Ref<GroundCoatingData> DefaultGroundCoatingData() const override { return Coatings().back(); }

    void OnMaterialReplaced(std::size_t, const GroundMaterialData&, const GroundMaterialData&) override {}
    void OnCoatingChanged(IRecordService*, IRecordService*) override {}

private:
    /// The materials' names are their numbers. A single material counts as both.
    WaterEffect ComputeWaterEffect() const override {
        auto& materials = GetRecord().GetItems();
        double first = NameAsNumber(materials.front()->GetIdentity());
        double second = materials.size() > 1 ? NameAsNumber(materials[1]->GetIdentity()) : first;
        return {.nitrifyingRoom = first, .denitrifyingRoom = second, .tannin = second, .algaeRoom = {.hardscape = first}};
    }
};

}

void RegisterGrounds(ServiceContainer& services) {
    using CoatingService = BuiltInService<GroundCoatingModule, CoatingStateLength>;
    RegisterModule<GroundCoatingModule, CoatingService>(services, Lookup::ByIdentity).AddAll(GroundCoatingModule::Source, Coatings);
    RegisterModule<GroundModule, BuiltInGroundService>(services, Lookup::ByIdentity).AddAll(GroundModule::Source, Materials);
}

}
