#pragma once
#include "modules/IDeviceService.h"
#include "modules/filters/FilterMediumData.h"
#include "modules/filters/FilterMediumSnapshot.h"
#include "modules/filters/WaterFilterKinds.h"
#include "records/RecordSnapshot.h"
#include "records/containers/SetCodes.h"
#include "text/keys/FilterKeys.h"

namespace game {

/// The saved values of a filter.
struct WaterFilterValues {
    WaterFilterSizeClass sizeClass = WaterFilterSizeClass::SmallTank;
    float level = 0;
    std::vector<float> subLevels{};
    std::vector<FilterMediumSnapshot> entries{};   ///< a new filter that has none gets the initial media of its kind
    bool enabled = true;
    std::int64_t created = 0;                                  ///< real time, in its stored form; a new filter takes the current time
    BigInteger placedAt = UnsetTime, servicedAt = UnsetTime;   ///< game time, in seconds
    bool operator==(const WaterFilterValues&) const = default;
};

/// A filter model in the catalogue.
struct WaterFilterData : CatalogueData {
    bool Test(ItemKind listed) const override { return listed == FactsOf(kind).listedAs; }
    WaterFilterValues InitialValues(const VesselShape& tank) const;
    /// Returns the amount of media that the model holds in its smallest size.
    float BaseCapacity() const { return FactsOf(kind).capacity.small; }

    WaterFilterKindCode kind = WaterFilterKindCode::SpongeFilter;
    std::vector<Ref<FilterMediumData>> media;   ///< the entries for `WaterFilterFacts::fittingMedia`
};

/// The filters and protein skimmers of a tank.
struct WaterFilterModule : SetCodes {
    using Record = class WaterFilter;
    using Data = WaterFilterData;
    using Values = WaterFilterValues;
    using Service = IPoweredDeviceService;
    static constexpr RecordKind Kind = RecordKind::SpongeFilter;   ///< each filter has that of its model
    static constexpr IdentityKind Identity = IdentityKind::WaterFilter, Source = IdentityKind::WaterFilterModel;
    static constexpr FailureCode Failure = FailureCode::WaterFilter;
    static constexpr auto AddTexts = AddTextsOf(FilterKeys::NoRoom, FilterKeys::Unsuitable);

    static constexpr std::int32_t MaxSubLevels = 256;
    /// The file versions in which a filter's size is part of its model.
    static constexpr VersionRange SizedModels{10, 11};

    static void Fields(auto& stream, auto& filter) {
        stream.Fields(filter.identity, filter.name, filter.source, OnlyIn<float>{SizedModels}, Finite(filter.level));
        stream.Fields(ByteCounted(filter.entries), FiniteArray(filter.subLevels, MaxSubLevels), filter.created);
        stream.Fields(MissingIn{SizedModels, filter.enabled}, filter.State(stream));
        stream.Fields(MissingIn{FiltersWithoutTimes, filter.placedAt}, MissingIn{FiltersWithoutTimes, filter.servicedAt});
        stream.Fields(MissingIn{SizedModels, filter.sizeClass});
    }
    /// Splits a former model into today's model and a size class.
    static void Upgrade(RecordSnapshot<WaterFilterModule>& filter);
};

using WaterFilterLink = ModuleLink<WaterFilterData>;
using WaterFilterSnapshot = RecordSnapshot<WaterFilterModule>;

}
