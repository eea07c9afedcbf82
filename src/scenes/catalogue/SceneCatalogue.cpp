/*
 * Turns the scene's registries into tables of entries that can be asked for by identity. A builder
 * function makes one table's entries, and the constructor pairs it with a `LazyTable` through
 * `TableOf`, so a registry is read when its table is first used. Builders of dependent tables take
 * the tables they refer to as arguments, and reading those makes them build in turn. `Register`
 * then publishes the tables as services. The tanks table holds the catalogue weakly, because a
 * strong reference would make the two keep each other alive.
 */
#include "scenes/catalogue/SceneCatalogue.h"
#include "base/EnumName.h"
#include "creatures/CreatureStock.h"
#include "creatures/swimmers/stock/SwimmerStock.h"
#include "creatures/walkers/stock/WalkerStock.h"
#include "genome/species/SpeciesStock.h"
#include "modules/dosing/DosingTexts.h"
#include "modules/filters/WaterFilterTexts.h"
#include "modules/regulators/RegulatorTexts.h"
#include "scenes/catalogue/stock/DeviceStock.h"
#include "text/messages/TreatmentTexts.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/items/ModelLibrary.h"
#include "world/rooms/RoomRegistry.h"
#include "world/walls/WallModelRegistry.h"

namespace game {

namespace {

template <class Entry> using Entries = std::vector<Ref<Entry>>;

/// Returns a table whose builder is `build(sources...)`. The sources are other tables, which it keeps.
template <class Entry, class... Sources>
Ref<LazyTable<Entry>> TableOf(Entries<Entry> (*build)(const Sources&...), const Ref<Sources>&... sources) {
    // The copied references keep the source tables alive as long as this table's builder. They are
    // dereferenced when the builder runs, so making a table reads nothing from its sources.
    return New<LazyTable<Entry>>([build, sources...] { return build(*sources...); });
}

// Runs for each of the three coating types over the same library keys. Only `Coating::Kind` tells
// the resulting identities apart, so the wall and the ground version of a key are different
// entries with the same `nameKey`.
template <class Coating> Entries<Coating> BuildCoatings() {
    Entries<Coating> entries;
    for (auto& key : ModelLibrary::GetInstance()->GetKeys()) {
        auto& entry = entries.emplace_back(New<Coating>());
        entry->identity = {Coating::Kind, key};
        entry->nameKey = "Coating." + key;
    }
    return entries;
}

/// Offers all coatings for the entry. What lives in salt water alone starts with lime, anything else with moss.
template <class Coating> void OfferCoatings(auto& entry, const LazyTable<Coating>& coatings, WaterTypes waters) {
    entry.coatings.assign(coatings.All().begin(), coatings.All().end());
    // `TryGet` leaves the default null where `Get` would throw, so the entry is still made when
    // the library lacks that coating.
    entry.defaultCoating = coatings.TryGet({Coating::Kind, waters == WaterTypes::Salt ? CoatingNames::Lime : CoatingNames::Moss});
}

Entries<ModelEntry> BuildModels(const LazyTable<DecorationCoatingEntry>& coatings) {
    auto library = ModelLibrary::GetInstance();
    Entries<ModelEntry> entries;
    for (auto& key : library->GetModelKeys()) {
        auto& entry = entries.emplace_back(New<ModelEntry>(*library, key));
        if (entry->canCarryCoating) OfferCoatings(*entry, coatings, entry->waterTypes);
    }
    // `groups` decides first and the key breaks ties, so a lower `groups` comes first whatever its
    // key. Entries equal in both keep the library's order, as the sort is stable.
    std::ranges::stable_sort(entries, [](auto& a, auto& b) { return std::tie(a->groups, a->Key()) < std::tie(b->groups, b->Key()); });
    return entries;
}

Entries<WallBackgroundEntry> BuildWallBackgrounds(const LazyTable<WallCoatingEntry>& coatings) {
    Entries<WallBackgroundEntry> entries;
    // Flat backgrounds come first and get no coatings. A name whose background is absent or no
    // longer alive is left out; the same goes for the reliefs below, which follow in their
    // registry's order.
    auto flats = WallBackgroundRegistry::Instance();
    for (auto& key : flats->GetNames())
        if (auto flat = flats->TryGet(key); engine::Alive(flat)) entries.push_back(New<WallBackgroundEntry>(key, *flat));
    auto reliefs = WallModelRegistry::Instance();
    for (auto& key : reliefs->GetNames()) {
        if (auto relief = reliefs->TryGet(key); engine::Alive(relief))
            OfferCoatings(*entries.emplace_back(New<WallBackgroundEntry>(key, *relief)), coatings, WaterTypes::Both);
    }
    return entries;
}

Entries<GroundMaterialEntry> BuildGroundMaterials() {
    auto registry = GroundMaterialRegistry::Instance();
    Entries<GroundMaterialEntry> entries;
    for (auto& key : registry->GetNames()) entries.push_back(New<GroundMaterialEntry>(key, *registry->TryGet(key)));
    return entries;
}

Entries<ScatterShapeEntry> BuildScatterShapes() {
    Entries<ScatterShapeEntry> entries;
    // Null and disabled shapes get no entry. Disabling the default shape therefore makes
    // `GetWellKnownScatterShape` throw.
    for (auto& shape : ScatterMeshService::Instance()->shapes)
        if (shape && shape->enabled) entries.push_back(New<ScatterShapeEntry>(shape));
    return entries;
}

Entries<RoomEntry> BuildRooms() {
    auto registry = RoomRegistry::Instance();
    Entries<RoomEntry> entries;
    for (auto& key : registry->GetAllKeys()) entries.push_back(New<RoomEntry>(key, registry->ParseKey(key)));
    return entries;
}

Entries<FixedChoiceEntry> BuildDiveSites() {
    Entries<FixedChoiceEntry> entries;
    for (auto code : DiveSiteCodes::AllCodes) entries.push_back(New<FixedChoiceEntry>(code));
    return entries;
}

/// Returns an entry for each row of the asset holder's list. `describe` gives an entry its name, and whatever else its module has.
template <class Entry> Entries<Entry> BuildKinds(IdentityKind keyKind, auto describe) {
    Entries<Entry> entries;
    // The type of `Entry::kind` selects the holder's list, so an entry type whose `kind` has
    // another enum reads other rows.
    for (auto& row : ContentAssetHolder::Instance()->List<decltype(Entry::kind)>()) {
        auto& entry = *entries.emplace_back(New<Entry>());
        // The enumerator's name is the key. Renaming an enumerator changes the identity, and
        // whatever looks the entry up under the old name no longer finds it.
        entry.identity = {keyKind, std::string(EnumName(row.kind))};
        entry.kind = row.kind;
        entry.colour = row.colour;
        // This comes last because the callbacks read `kind` to find the name and the related
        // entries.
        describe(entry);
    }
    return entries;
}

/// Returns the entries of these kinds, in their order. A kind without an entry is skipped.
template <class Entry> Entries<typename Entry::Data> ItemsOf(const LazyTable<Entry>& table, const auto& kinds) {
    Entries<typename Entry::Data> items;
    for (auto kind : kinds) {
        // The table is searched for each kind, so the result follows `kinds` and not the table.
        // With a table of A, B, C, the kinds C, D, A give C, A. The result refers to the table's
        // own entries and doesn't copy them.
        auto found = std::ranges::find_if(table.All(), [&](auto& entry) { return entry->kind == kind; });
        if (found != table.All().end()) items.push_back(*found);
    }
    return items;
}

Entries<FilterMediumKindEntry> BuildFilterMedia() {
    return BuildKinds<FilterMediumKindEntry>(IdentityKind::FilterMedium,
                                             [](auto& medium) { medium.nameKey = FactsOf(medium.kind).nameKey; });
}

Entries<WaterFilterKindEntry> BuildWaterFilters(const LazyTable<FilterMediumKindEntry>& media) {
    // The callback may capture `media` by reference because `BuildKinds` calls it before returning
    // and doesn't keep it. The media table is built when the first filter asks for its items,
    // unless something has read it before.
    return BuildKinds<WaterFilterKindEntry>(IdentityKind::WaterFilterModel, [&](auto& filter) {
        filter.nameKey = WaterFilterTexts::TitleKey(filter.kind, WaterFilterTexts::Form::Long);
        filter.media = ItemsOf(media, FactsOf(filter.kind).fittingMedia);
    });
}

Entries<RegulatorKindEntry> BuildRegulators() {
    return BuildKinds<RegulatorKindEntry>(IdentityKind::RegulatorModel,
                                          [](auto& model) { model.nameKey = RegulatorTexts::NameKey(model.kind); });
}

Entries<TreatmentEntry> BuildTreatments() {
    return BuildKinds<TreatmentEntry>(IdentityKind::Treatment, [](auto& dose) { dose.nameKey = TreatmentTexts::NameKey(dose.kind); });
}

Entries<DosingUnitKindEntry> BuildDosingUnits(const LazyTable<TreatmentEntry>& treatments) {
    return BuildKinds<DosingUnitKindEntry>(IdentityKind::DosingUnitModel, [&](auto& unit) {
        unit.nameKey = DosingUnitTexts::NameKey(unit.kind);
        unit.treatments = ItemsOf(treatments, DosingUnitData::TreatmentKindsOf(unit.kind));
    });
}

Entries<WaterRecipeKindEntry> BuildWaterRecipes() {
    return BuildKinds<WaterRecipeKindEntry>(IdentityKind::WaterRecipe, [](auto& recipe) { recipe.nameKey = recipe.Facts().nameKey; });
}

Entries<WaterChangerKindEntry> BuildWaterChangers(const LazyTable<WaterRecipeKindEntry>& recipes) {
    return BuildKinds<WaterChangerKindEntry>(IdentityKind::WaterChangerModel, [&](auto& changer) {
        changer.nameKey = changer.Facts().nameKey;
        changer.choiceCount = 3;
        changer.recipes = ItemsOf(recipes, changer.Facts().recipeKinds);
    });
}

Entries<SupplyItemKindEntry> BuildSupplyItems() {
    return BuildKinds<SupplyItemKindEntry>(IdentityKind::SupplyItem,
                                           [](auto& item) { item.nameKey = SupplyItemData::NameKeyOf(item.kind); });
}

Entries<SupplyKindEntry> BuildSupplies(const LazyTable<SupplyItemKindEntry>& items) {
    return BuildKinds<SupplyKindEntry>(IdentityKind::SupplyModel, [&](auto& supply) {
        supply.nameKey = supply.Facts().nameKey;
        supply.allowedItems = ItemsOf(items, supply.Facts().itemKinds);
    });
}

// Expands to one `Register` call per table, in argument order. The service type is the interface
// for `Tables::Data`, so a user of the service needs the data type but not the entry type.
template <class... Tables> void RegisterTables(ServiceContainer& services, const Ref<Tables>&... tables) {
    (services.Register<ICatalogue<typename Tables::Data>>(tables), ...);
}

}

// clang-format off
SceneCatalogue::SceneCatalogue()
    : wallCoatings(TableOf(BuildCoatings<WallCoatingEntry>)),
      decorationCoatings(TableOf(BuildCoatings<DecorationCoatingEntry>)),
      groundCoatings(TableOf(BuildCoatings<GroundCoatingEntry>)),
      models(TableOf(BuildModels, decorationCoatings)),
      creatures(New<CreatureTable>()),
      wallBackgrounds(TableOf(BuildWallBackgrounds, wallCoatings)),
      groundMaterials(TableOf(BuildGroundMaterials)),
      scatterShapes(TableOf(BuildScatterShapes)),
      rooms(TableOf(BuildRooms)),
      diveSites(TableOf(BuildDiveSites)),
      tanks(New<LazyTable<TankDataEntry>>([self = WeakRef(this)] { return std::vector{New<TankDataEntry>(*self.Lock())}; })),
      filterMedia(TableOf(BuildFilterMedia)),
      waterFilters(TableOf(BuildWaterFilters, filterMedia)),
      regulators(TableOf(BuildRegulators)),
      treatments(TableOf(BuildTreatments)),
      dosingUnits(TableOf(BuildDosingUnits, treatments)),
      waterRecipes(TableOf(BuildWaterRecipes)),
      waterChangers(TableOf(BuildWaterChangers, waterRecipes)),
      supplyItems(TableOf(BuildSupplyItems)),
      supplies(TableOf(BuildSupplies, supplyItems)) {}
// clang-format on

SceneCatalogue::~SceneCatalogue() = default;

SceneCatalogue& SceneCatalogue::Register(ServiceContainer& services) {
    auto catalogue = New<SceneCatalogue>();
    auto& all = *catalogue;
    services.Register<SceneCatalogue>(catalogue);
    // A table missing from this list still works through the catalogue's field but isn't
    // registered as an `ICatalogue`, so a new table has to be added here as well as in the
    // constructor.
    RegisterTables(services, all.wallCoatings, all.decorationCoatings, all.groundCoatings, all.models, all.creatures, all.wallBackgrounds,
                   all.groundMaterials, all.scatterShapes, all.rooms, all.diveSites, all.tanks, all.filterMedia, all.waterFilters,
                   all.regulators, all.treatments, all.dosingUnits, all.waterRecipes, all.waterChangers, all.supplyItems, all.supplies);
    return all;
}

const Ref<SupplyKindEntry>& SceneCatalogue::GetWellKnownSupplyKind() const {
    // The key has to be formed as in `BuildKinds`, from the enumerator's name, or `Get` finds
    // nothing.
    return supplies->Get({IdentityKind::SupplyModel, std::string(EnumName(SupplyKind::PlainSupply))});
}

const Ref<ScatterShapeEntry>& SceneCatalogue::GetWellKnownScatterShape() const {
    return scatterShapes->Get({IdentityKind::DressingShape, DressingNames::Default});
}

Ref<GroundCoatingEntry> SceneCatalogue::DefaultGroundCoating() const {
    return groundCoatings->TryGet({GroundCoatingEntry::Kind, CoatingNames::Moss});
}

// Call it before the first use of a table that reads this stock, since a table reads the scene at
// that moment. `quality` is passed only to the walkers and the swimmers.
void AddCatalogueStock(RenderQuality quality) {
    CreatureStock::AddToScene();
    SpeciesStock::AddToScene();
    WalkerStock::AddToScene(quality);
    SwimmerStock::AddToScene(quality);
    DeviceStock::AddToScene();
}

}
