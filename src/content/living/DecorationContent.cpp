#include "content/BuiltInContent.h"
#include "content/Registration.h"
#include "content/living/BuiltInDecorationService.h"
#include "content/living/LivingDefinition.h"
#include "modules/decorations/DecorationGroup.h"
#include "modules/decorations/IDecorationGroupContent.h"

namespace game {

namespace {

struct DecorationRow {
    std::string_view name, nameKey;
    ItemKind kind;   ///< the filter that selects it, besides those for the types of water
};

constexpr DecorationRow DecorationRows[]{
    {"01", "DecorationModel.Seagrass", ItemKind::SaltWater}, {"2", "DecorationModel.BubblingMoss", ItemKind::Bubbler},
    {"3", "DecorationModel.CoralMoss", ItemKind::Coral},     {"4", "DecorationModel.MossBall", ItemKind::OtherDecoration},
    {"5", "DecorationModel.SwordPlant", ItemKind::Plant},    {"6", "DecorationModel.PlantedStone", ItemKind::Stone},
};

constexpr ParameterKind Nutrients[]{ParameterKind::CarbonDioxideSufficiency, ParameterKind::AmmoniaSufficiency,
                                    ParameterKind::NitrateSufficiency};

constexpr SizeRule GroupSize{.range = {2.2f, 3.5f}, .initial = 3, .referenceLitres = SizeReferenceLitres, .wideSpan = 2};

/// Fills in what models and groups share: all of them live and grow as plants do.
void DescribePlant(DecorationData& plant) {
    auto reader = New<SteppedStressReader>(DecorationStressRates);
    for (auto nutrient : Nutrients)
        plant.needs.push_back({.reader = reader, .kind = nutrient, .preferred = {0.9, 1}, .tolerated = {0.7, 0.9}});
    plant.decorationClass = DecorationClass::Plant;
    plant.waterTypes = NameIsMultipleOf(3, plant.identity) ? WaterTypes::Fresh : WaterTypes::Salt;
    plant.growth = DailyDriftRule(1);
    plant.effectGrades = {.nitrifyingRoom = BacteriaRoomGrade::Some, .denitrifyingRoom = BacteriaRoomGrade::Much, .givesTannin = true};
    plant.choiceCount = HasFixedModel(plant.identity) ? 1 : 4;
}

struct ModelDefinition final : BuiltInDefinition<DecorationData> {
    bool Test(ItemKind asked) const override { return asked == kind || asked == ItemKind::SaltWater || asked == ItemKind::FreshWater; }

    ItemKind kind{};
};

/// The data of a built-in group. It is not drawn, so its members don't matter to it.
struct DecorationLinkedDefinition final : BuiltInDefinition<DecorationGroupData> {
    explicit DecorationLinkedDefinition(const DecorationGroup& group) {
        identity = group.GetIdentity();
        size = GroupSize;
        DescribePlant(*this);
    }

    void OnRecordAdded(IDecorationService&) override {}
    void OnRecordRemoved(IDecorationService&) override {}
    void OnRecordReplaced(IDecorationService&, IDecorationService&) override {}
    Ref<DecorationGroupData> DataForCopy(DecorationGroup& copy) const override { return New<DecorationLinkedDefinition>(copy); }
};

class GroupContent final : public IDecorationGroupContent {
public:
    Ref<DecorationGroupData> CreateData(DecorationGroup& group) override { return New<DecorationLinkedDefinition>(group); }
    Ref<DecorationGroupData> RestoreData(DecorationGroup& group) override { return CreateData(group); }
};

}

void RegisterDecorations(ServiceContainer& services) {
    auto& coatings = services.Resolve<DefinitionTable<DecorationCoatingData>>().Entries();
    auto& table = RegisterModule<DecorationModule, BuiltInDecorationService>(services, Lookup::ByName);
    for (auto& row : DecorationRows) {
        auto& model = table.Add<ModelDefinition>(DecorationModule::Source, row.name);
        model.nameKey = row.nameKey;
        model.kind = row.kind;
        model.size = SeededSizeRule(model.identity);
        DescribePlant(model);
        model.canCarryCoating = !HasFixedModel(model.identity);
        if (model.canCarryCoating) model.coatings = {coatings.at(0), coatings.at(1)};
        model.defaultCoating = coatings.at(1);
    }
    services.Register<IDecorationGroupContent>(New<GroupContent>());
}

}
