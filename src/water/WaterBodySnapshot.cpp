/*
 * Writes and reads the saved state of a water body in one fixed order: version, sample log,
 * measured parameters, three keyed algae lists, summed coverages, switches and the time since the
 * last sample. Apart from the keyed lists, nothing in the stream names its parameter or switch, so
 * `Write` and `Read` must go through the same tables in the same sequence. Reordering a table
 * changes the meaning of data already stored.
 */
#include "water/WaterBodySnapshot.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "water/parameters/WaterParameter.h"

namespace game {

namespace {
using enum ParameterKind;

// These tables define the stored order. Algae are stored in keyed lists; the key is the number of their kind or site.
// clang-format off
constexpr std::array Measured{
    CarbonateHardness, Ammonia, Waste, Calcium, Chloramine, Chlorine, CarbonDioxide, Magnesium, Nitrate, Nitrite, NitriteBacteria,
    AmmoniaBacteria, NitrateBacteria, Oxygen, Ph, TotalLight, Light, Salinity, Temperature, AmbientTemperature, GeneralHardness,
    CarbonDioxideSufficiency, AmmoniaSufficiency, NitrateSufficiency, MineralSufficiency, Flow, Tannin,
};
// The position in the array is the stored key, so `PlantAlgae` has key 3. New kinds can only go at
// the end.
constexpr std::array AlgaeAmounts{GlassAlgae, WaterAlgae, HardscapeAlgae, PlantAlgae, GlassCoralline, HardscapeCoralline};
constexpr std::array AlgaeKindCoverages{
    GlassAlgaeCoverage, WaterAlgaeCoverage, HardscapeAlgaeCoverage, PlantAlgaeCoverage, GlassCorallineCoverage, HardscapeCorallineCoverage,
};
constexpr std::array AlgaeSiteCoverages{GlassCoverage, WaterCoverage, HardscapeCoverage, PlantCoverage};
// Also the order in which the three lists are stored.
constexpr std::span<const ParameterKind> KeyedLists[]{AlgaeAmounts, AlgaeKindCoverages, AlgaeSiteCoverages};
constexpr std::array SummedCoverages{SoftAlgaeCoverage, CorallineCoverage, AlgaeCoverage};

// An entry left out would still compile: the array would be filled up with the feature numbered 0,
// which would then be stored in its place.
constexpr std::array<WaterFeature, WaterFeatureCount> Features{
    WaterFeature::Cooling, WaterFeature::ChlorineExchange, WaterFeature::CarbonDioxideExchange, WaterFeature::CarbonDioxideFeed,
    WaterFeature::Coralline, WaterFeature::Calcification, WaterFeature::Metabolism, WaterFeature::NitrateBacteria,
    WaterFeature::WasteConversion, WaterFeature::Dose, WaterFeature::Filtration, WaterFeature::AmmoniaExchange,
    WaterFeature::SoftAlgae, WaterFeature::Heating, WaterFeature::Thermostat, WaterFeature::TemperatureExchange,
    WaterFeature::NitriteBacteria, WaterFeature::AmmoniaBacteria, WaterFeature::OxygenExchange, WaterFeature::OxygenFeed,
    WaterFeature::CarbonateEquilibrium, WaterFeature::PlantGrowth, WaterFeature::TanninBalance, WaterFeature::WaterChange,
};
// clang-format on
constexpr int OldFeatureCount = 14;   // switches of version 0; they are read and discarded

// Passed as the limit for the entries of one list. It doesn't restrict the keys, which `Read`
// checks against the table.
constexpr std::int32_t MaxKeys = 255;

// One entry of a keyed list: an index into its table and the value stored for it.
struct KeyedValue {
    std::uint8_t key = 0;
    StoredValue stored;
    void Write(DataWriter& writer) const { writer.Fields(key, stored); }
    static KeyedValue Read(DataReader& reader, std::uint16_t) {
        KeyedValue value;
        reader.Fields(value.key, value.stored);
        return value;
    }
};
}

// Both directions use the same capacity, which is also that of the water body's sample log.
void StoredValue::Write(DataWriter& writer) const { writer.Fields(value, Limited{history, WaterParameter::HistoryCapacity}); }
StoredValue StoredValue::Read(DataReader& reader, std::uint16_t) {
    StoredValue stored;
    reader.Fields(stored.value, Limited{stored.history, WaterParameter::HistoryCapacity});
    return stored;
}

// The values themselves stay, so `ApplySnapshot` still restores them, with empty histories.
void WaterBodySnapshot::ClearHistories() {
    for (auto& value : values)
        if (value) value->history.clear();
}

void WaterBodySnapshot::Write(DataWriter& writer) const {
    // These values are found by position alone, so a missing one is written as a default
    // `StoredValue` to keep the rest in place. It comes back as present.
    auto write = [&](ParameterKind kind) { writer.WriteObject(values[std::size_t(kind)].value_or(StoredValue{})); };
    writer.WriteVersion(FormatVersion);
    writer.Fields(Limited{sampleLog, WaterParameter::HistoryCapacity});
    for (auto kind : Measured) write(kind);
    for (auto& kinds : KeyedLists) {
        std::vector<KeyedValue> list;
        // Missing algae are simply left out here, because each entry carries its key.
        for (std::size_t key = 0; key < kinds.size(); ++key)
            if (auto& value = values[std::size_t(kinds[key])]) list.push_back({std::uint8_t(key), *value});
        writer.WriteObjectArray(list);
    }
    for (auto kind : SummedCoverages) write(kind);
    for (auto feature : Features) writer.WriteBool(features.IsOn(feature));
    writer.WriteInt(secondsSinceSample);
}

WaterBodySnapshot WaterBodySnapshot::Read(DataReader& reader, std::uint16_t) {
    WaterBodySnapshot snapshot;
    auto read = [&](ParameterKind kind) { snapshot.values[std::size_t(kind)] = reader.ReadObject<StoredValue>(); };
    auto version = reader.ReadVersion(FormatVersion);
    reader.Fields(Limited{snapshot.sampleLog, WaterParameter::HistoryCapacity});
    for (auto kind : Measured) read(kind);
    // An entry whose key lies beyond the table is read and dropped, so the stream stays in step.
    // If a key occurs twice, the later entry wins.
    for (auto& kinds : KeyedLists)
        for (auto& [key, stored] : reader.ReadObjectArray<KeyedValue>(MaxKeys))
            if (key < kinds.size()) snapshot.values[std::size_t(kinds[key])] = std::move(stored);
    for (auto kind : SummedCoverages) read(kind);
    // The 14 old switches must still be consumed, or the number after them would be read from the
    // wrong place. The features then keep their defaults.
    if (version == 0)
        for (int i = 0; i < OldFeatureCount; ++i) reader.ReadBool();
    else
        for (auto feature : Features) snapshot.features.Set(feature, reader.ReadBool());
    // Taken as stored; `ApplySnapshot` clamps it to 0 to 3600.
    snapshot.secondsSinceSample = reader.ReadInt();
    return snapshot;
}

}
