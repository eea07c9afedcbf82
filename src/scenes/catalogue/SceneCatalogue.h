#pragma once
#include "rendering/stock/RenderStock.h"
#include "scenes/catalogue/CreatureTable.h"
#include "scenes/catalogue/entries/CoatingEntries.h"
#include "scenes/catalogue/entries/FurnishingEntries.h"
#include "scenes/catalogue/entries/KindEntries.h"
#include "scenes/catalogue/entries/ModelEntry.h"
#include "scenes/catalogue/entries/TankDataEntry.h"

namespace game {

/// The catalogue of what the scene's registries hold: a table for each category. A table reads the scene at its first use,
/// and throws NullReferenceError while its registry is missing.
class SceneCatalogue final : public virtual Shared {
public:
    template <class Entry> using Table = const Ref<LazyTable<Entry>>;

    SceneCatalogue();
    ~SceneCatalogue() override;
    /// Registers a new catalogue, and each of its tables as the ICatalogue of its data.
    static SceneCatalogue& Register(ServiceContainer& services);

    // A table stands above the tables that refer to its entries.
    Table<WallCoatingEntry> wallCoatings;
    Table<DecorationCoatingEntry> decorationCoatings;
    Table<GroundCoatingEntry> groundCoatings;
    Table<ModelEntry> models;   ///< by group, then by key
    const Ref<CreatureTable> creatures;
    Table<WallBackgroundEntry> wallBackgrounds;
    Table<GroundMaterialEntry> groundMaterials;
    Table<ScatterShapeEntry> scatterShapes;
    Table<RoomEntry> rooms;
    Table<FixedChoiceEntry> diveSites;
    Table<TankDataEntry> tanks;

    Table<FilterMediumKindEntry> filterMedia;
    Table<WaterFilterKindEntry> waterFilters;
    Table<RegulatorKindEntry> regulators;
    Table<TreatmentEntry> treatments;
    Table<DosingUnitKindEntry> dosingUnits;
    Table<WaterRecipeKindEntry> waterRecipes;
    Table<WaterChangerKindEntry> waterChangers;
    Table<SupplyItemKindEntry> supplyItems;
    Table<SupplyKindEntry> supplies;

    // Both throw KeyNotFoundError if the scene lacks the entry.
    const Ref<SupplyKindEntry>& GetWellKnownSupplyKind() const;
    /// The dressing of a tank that has none of its own.
    const Ref<ScatterShapeEntry>& GetWellKnownScatterShape() const;

    /// The coating of a new ground; null if the scene lacks it.
    Ref<GroundCoatingEntry> DefaultGroundCoating() const;
};

/// Puts what the catalogue reads besides the world's own registries into the scene: species, walkers and devices.
/// Call it after `CreateWorld`.
void AddCatalogueStock(RenderQuality quality = RenderQuality::Full);

}
