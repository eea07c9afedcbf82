#include "base/EnumName.h"
#include "content/Registration.h"
#include "content/devices/BuiltInDevice.h"
#include "modules/filters/WaterFilter.h"
#include "modules/filters/WaterFilterTexts.h"

namespace game {

namespace {
using enum FilterMediumKind;
using enum WaterFilterKindCode;

template <class Kind> struct Row {
    std::string_view name;
    Kind kind;
};

// clang-format off
constexpr Row<FilterMediumKind> Media[]{
    {"01", BioBalls},
    {"2",  LavaRock},
    {"3",  FilterWool},
    {"5",  FinePad},
    {"6",  CoarsePad},
    {"9",  NitrateResin},
    {"10", Zeolite},
    {"11", FineSponge},
    {"12", CoarseSponge},
    {"13", MixedResin},
    {"14", SinteredGlass},
    {"15", PorousBlock},
    {"16", CeramicRings},
    {"17", PorousStone},
    {"18", RefreshableResin},
    {"20", Empty},
    {"21", FineLimeGranules},
    {"22", LimeGranules},
    {"23", SkimmerFoam},
    {"24", ActivatedCarbon},
};
// clang-format on

constexpr Row<WaterFilterKindCode> FilterModels[]{
    {"6", CanisterFilter},
    {"7", PowerFilter},
    {"8", ProteinSkimmer},
    {"9", SpongeFilter},
};

}

// Each entry is also found by the name of its kind, which is what the names in older files are translated to.
void RegisterWaterFilters(ServiceContainer& services) {
    auto& media = RegisterTable<FilterMediumData>(services, Lookup::ByName);
    for (auto& row : Media) {
        auto& medium = media.Add<DeviceDefinition<FilterMediumData>>(IdentityKind::FilterMedium, row.name);
        medium.kind = row.kind;
        medium.nameKey = FactsOf(row.kind).nameKey;
        media.AddAlias(EnumName(row.kind), medium);
    }

    auto& models = RegisterModule<WaterFilterModule, BuiltInPoweredDeviceService<WaterFilterModule>>(services, Lookup::ByName);
    for (auto& row : FilterModels) {
        auto& model = AddDevice<WaterFilterModule>(models, row.name, WaterFilterTexts::TitleKey(row.kind, WaterFilterTexts::Form::Long));
        model.kind = row.kind;
        model.media = media.FirstOfEach(FactsOf(row.kind).fittingMedia, &FilterMediumData::kind);
        models.AddAlias(EnumName(row.kind), model);
    }
}

}
