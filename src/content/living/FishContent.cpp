#include "content/BuiltInContent.h"
#include "content/Registration.h"
#include "content/living/BuiltInFishService.h"
#include "content/living/LivingDefinition.h"
#include "content/living/SpeciesDefinition.h"
#include "content/living/SpeciesTable.h"
#include "text/keys/KindKeys.h"

namespace game {

namespace {

struct SpeciesRow {
    std::string_view name, nameKey;
    std::optional<SizeRule> fixedSize{};   ///< the same in every tank; the other species' sizes scale with the volume
};

/// Every third number lives in fresh water, the others in salt water.
constexpr SpeciesRow SpeciesRows[]{
    {.name = "1", .nameKey = "Species.Clownfish", .fixedSize = SizeRule{.range = {1.12f, 2.23f}, .initial = 2}},
    {.name = "2", .nameKey = "Species.YellowTang", .fixedSize = SizeRule{.range = {2.12f, 7.23f}, .initial = 5}},
    {.name = "5", .nameKey = "Species.RoyalGramma"},
    {.name = "6", .nameKey = "Species.Guppy"},
    {.name = "7", .nameKey = "Species.BlueDamsel"},
    {.name = "3", .nameKey = "Species.NeonTetra"},
    {.name = "8", .nameKey = "Species.Firefish"},
    {.name = "9", .nameKey = "Species.ZebraDanio"},
    {.name = "10", .nameKey = "Species.GreenChromis"},
    {.name = "11", .nameKey = "Species.CleanerWrasse"},
    {.name = "12", .nameKey = "Species.CherryBarb"},
    {.name = "13", .nameKey = "Species.NeonGoby"},
    {.name = "14", .nameKey = "Species.FlameAngel"},
    {.name = "15", .nameKey = "Species.PearlGourami"},
    {.name = "16", .nameKey = "Species.Cardinalfish"},
    {.name = "17", .nameKey = "Species.BicolourBlenny"},
    {.name = "18", .nameKey = "Species.Platy"},
    {.name = "19", .nameKey = "Species.Mandarinfish"},
    {.name = "20", .nameKey = "Species.Foxface"},
    {.name = "21", .nameKey = "Species.KuhliLoach"},
    {.name = "22", .nameKey = "Species.Hawkfish"},
    {.name = "23", .nameKey = "Species.Butterflyfish"},
    {.name = "24", .nameKey = "Species.BronzeCatfish"},
    {.name = "25", .nameKey = "Species.Dottyback"},
};

std::vector<RequirementEntry> Needs() {
    auto reader = New<SteppedStressReader>(FishStressRates);
    return {{.reader = reader, .kind = ParameterKind::Ph},
            {.reader = reader, .kind = ParameterKind::Nitrate, .preferred = {7, 9}, .tolerated = {6, 10}}};
}

void AddSpecies(SpeciesTable& table, const SpeciesRow& row) {
    auto& species = table.Add<SpeciesDefinition>(FishModule::Source, row.name);
    species.nameKey = row.nameKey;
    species.titleKey = KindKeys::NaturalFish;
    species.choiceCount = VariantCountOf(species.identity);
    species.adultLength = 60;
    species.waterTypes = NameIsMultipleOf(3, species.identity) ? WaterTypes::Fresh : WaterTypes::Salt;
    species.needs = Needs();
    species.size = row.fixedSize ? *row.fixedSize : SeededSizeRule(species.identity);
    species.growth = DailyDriftRule(0.5f);
}

Ref<IFishService> CreateService(const ServiceSetup<FishModule>& setup) { return New<BuiltInFishService>(setup); }

}

void RegisterFish(ServiceContainer& services) {
    auto table = New<SpeciesTable>();
    for (auto& row : SpeciesRows) AddSpecies(*table, row);
    services.Register<ICatalogue<FishData>, DefinitionTable<FishData>, SpeciesTable>(table);
    services.Register<IModuleContent<FishModule>>(New<BuiltInContent<FishModule>>(table, &CreateService));
}

}
