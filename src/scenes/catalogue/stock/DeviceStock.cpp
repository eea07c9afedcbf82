#include "scenes/catalogue/stock/DeviceStock.h"
#include "base/EnumName.h"
#include "engine/scene/GameObject.h"
#include "scenes/catalogue/entries/KindEntries.h"
#include "scenes/catalogue/stock/DeviceSigns.h"
#include "scenes/catalogue/stock/Signs.h"

namespace game::DeviceStock {

namespace {

namespace signs = DeviceSigns;

template <class Kind> struct Row {
    Kind kind;
    Signs::Drawing drawing;
    engine::Color colour;
};

// The order of each list is that in which players see it.
// clang-format off
constexpr Row<WaterFilterKindCode> WaterFilters[]{
    {WaterFilterKindCode::SpongeFilter,   signs::SpongeFilter,  {0.22f, 0.45f, 0.80f}},
    {WaterFilterKindCode::PowerFilter,    signs::HangingFilter, {0.52f, 0.58f, 0.66f}},
    {WaterFilterKindCode::CanisterFilter, signs::Canister,      {0.22f, 0.58f, 0.50f}},
    {WaterFilterKindCode::ProteinSkimmer, signs::Skimmer,       {0.85f, 0.25f, 0.22f}},
};
constexpr Row<FilterMediumKind> FilterMedia[]{
    {FilterMediumKind::Empty,            signs::EmptySlot, {0.60f, 0.63f, 0.67f}},
    {FilterMediumKind::CoarseSponge,     signs::Sponge,    {0.20f, 0.42f, 0.85f}},
    {FilterMediumKind::FineSponge,       signs::Sponge,    {0.95f, 0.78f, 0.28f}},
    {FilterMediumKind::CoarsePad,        signs::Pad,       {0.30f, 0.66f, 0.42f}},
    {FilterMediumKind::FinePad,          signs::Pad,       {0.90f, 0.93f, 0.96f}},
    {FilterMediumKind::FilterWool,       signs::Wool,      {0.95f, 0.95f, 0.93f}},
    {FilterMediumKind::BioBalls,         signs::Balls,     {0.22f, 0.46f, 0.90f}},
    {FilterMediumKind::CeramicRings,     signs::Rings,     {0.88f, 0.72f, 0.54f}},
    {FilterMediumKind::SinteredGlass,    signs::Rings,     {0.86f, 0.92f, 0.94f}},
    {FilterMediumKind::LavaRock,         signs::Lumps,     {0.58f, 0.26f, 0.18f}},
    {FilterMediumKind::PorousStone,      signs::Lumps,     {0.76f, 0.75f, 0.72f}},
    {FilterMediumKind::PorousBlock,      signs::Block,     {0.88f, 0.82f, 0.70f}},
    {FilterMediumKind::ActivatedCarbon,  signs::Granules,  {0.33f, 0.33f, 0.36f}},
    {FilterMediumKind::Zeolite,          signs::Lumps,     {0.62f, 0.74f, 0.64f}},
    {FilterMediumKind::MixedResin,       signs::Granules,  {0.55f, 0.38f, 0.70f}},
    {FilterMediumKind::NitrateResin,     signs::Granules,  {0.92f, 0.60f, 0.18f}},
    {FilterMediumKind::RefreshableResin, signs::Granules,  {0.30f, 0.68f, 0.72f}},
    {FilterMediumKind::LimeGranules,     signs::Lumps,     {0.95f, 0.84f, 0.88f}},
    {FilterMediumKind::FineLimeGranules, signs::Granules,  {0.95f, 0.88f, 0.90f}},
    {FilterMediumKind::SkimmerFoam,      signs::Foam,      {0.78f, 0.66f, 0.42f}},
};
constexpr Row<RegulatorKind> Regulators[]{
    {RegulatorKind::Heater,              signs::Heater,     {0.95f, 0.35f, 0.12f}},
    {RegulatorKind::Chiller,             signs::Chiller,    {0.22f, 0.58f, 0.92f}},
    {RegulatorKind::Thermostat,          signs::Thermostat, {0.98f, 0.68f, 0.18f}},
    {RegulatorKind::AirPump,             signs::AirPump,    {0.26f, 0.52f, 0.80f}},
    {RegulatorKind::CarbonDioxideFeeder, signs::GasBottle,  {0.26f, 0.62f, 0.30f}},
};
constexpr Row<TreatmentKind> Treatments[]{
    {TreatmentKind::Empty,            signs::EmptySlot,      {0.60f, 0.63f, 0.67f}},
    {TreatmentKind::Dechlorinator,    signs::LoweringBottle, {0.20f, 0.68f, 0.78f}},
    {TreatmentKind::Ammonia,          signs::RaisingBottle,  {0.78f, 0.76f, 0.18f}},
    {TreatmentKind::Nitrate,          signs::RaisingBottle,  {0.30f, 0.68f, 0.26f}},
    {TreatmentKind::Acid,             signs::LoweringBottle, {0.90f, 0.26f, 0.20f}},
    {TreatmentKind::PhTarget,         signs::AimingBottle,   {0.56f, 0.34f, 0.80f}},
    {TreatmentKind::Alkalinity,       signs::RaisingBottle,  {0.24f, 0.44f, 0.88f}},
    {TreatmentKind::LowBuffer,        signs::Tub,            {0.36f, 0.52f, 0.90f}},
    {TreatmentKind::HighBuffer,       signs::Tub,            {0.36f, 0.26f, 0.72f}},
    {TreatmentKind::Calcium,          signs::RaisingBottle,  {0.95f, 0.56f, 0.16f}},
    {TreatmentKind::SecondCalcium,    signs::Tub,            {0.95f, 0.56f, 0.16f}},
    {TreatmentKind::Magnesium,        signs::RaisingBottle,  {0.88f, 0.36f, 0.62f}},
    {TreatmentKind::SecondMagnesium,  signs::Tub,            {0.88f, 0.36f, 0.62f}},
    {TreatmentKind::CalciumMagnesium, signs::Tub,            {0.84f, 0.28f, 0.26f}},
    {TreatmentKind::Salt,             signs::Tub,            {0.10f, 0.62f, 0.62f}},
};
constexpr Row<WaterRecipeKind> WaterRecipes[]{
    {WaterRecipeKind::TapWater,     signs::Tap,           {0.25f, 0.60f, 0.92f}},
    {WaterRecipeKind::PureWater,    signs::SparklingDrop, {0.50f, 0.80f, 0.98f}},
    {WaterRecipeKind::MatchedWater, signs::Drop,          {0.22f, 0.70f, 0.62f}},
    {WaterRecipeKind::SaltMix,      signs::SaltedDrop,    {0.14f, 0.40f, 0.86f}},
};
constexpr Row<DosingUnitKind>   DosingUnits[]  {{DosingUnitKind::TripleDosingUnit, signs::DosingUnit, {0.36f, 0.39f, 0.45f}}};
constexpr Row<WaterChangerKind> WaterChangers[]{{WaterChangerKind::Reservoir,      signs::Reservoir,  {0.25f, 0.60f, 0.92f}}};
constexpr Row<SupplyKind>       Supplies[]     {{SupplyKind::PlainSupply,          signs::Tin,        {0.95f, 0.62f, 0.16f}}};
constexpr Row<SupplyItemKind>   SupplyItems[]  {{SupplyItemKind::PlainSupplyItem,  signs::Flakes,     {0.90f, 0.52f, 0.20f}}};
// clang-format on
static_assert(HasRowForEachKind(WaterFilters) && HasRowForEachKind(FilterMedia) && HasRowForEachKind(Regulators) &&
              HasRowForEachKind(Treatments) && HasRowForEachKind(WaterRecipes));

template <class Kind, std::size_t Count> void Fill(ContentAssetHolder& holder, const Row<Kind> (&rows)[Count]) {
    for (auto& row : rows) {
        LazyValue<Ref<engine::Texture>> image([&row] { return Signs::Paint(row.drawing, row.colour); });
        holder.List<Kind>().push_back({row.kind, std::move(image), engine::Color32(row.colour)});
    }
}

}

void AddToScene() {
    if (ContentAssetHolder::Instance()) return;
    auto& holder = *New<engine::GameObject>("Devices")->AddComponent<ContentAssetHolder>();
    Fill(holder, WaterFilters);
    Fill(holder, FilterMedia);
    Fill(holder, Regulators);
    Fill(holder, Treatments);
    Fill(holder, WaterRecipes);
    Fill(holder, DosingUnits);
    Fill(holder, WaterChangers);
    Fill(holder, Supplies);
    Fill(holder, SupplyItems);
}

}
