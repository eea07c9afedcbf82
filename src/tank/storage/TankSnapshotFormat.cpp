#include "tank/collections/TankCollections.h"
#include "tank/storage/TankSnapshot.h"

// The stored form of a tank. It has no version of its own: the file's version applies to it and to all its records.

namespace game {
namespace {

constexpr std::int32_t MaxMeasures = 1024;
constexpr VersionRange WithoutEquipment{0, 9};

/// Numbers that followed the shape's measures in old files.
struct FormerMeasures : StoredObject<FormerMeasures> {
    std::vector<float> numbers;
    static void Fields(auto& stream, auto& former) { stream.Fields(Limited(former.numbers, 256)); }
};

/// A list that followed the regulators in old files, and was always empty.
struct FormerList : StoredObject<FormerList> {
    std::vector<WallBackgroundSnapshot> records;
    static void Fields(auto& stream, auto& former) { stream.Fields(Limited(former.records, 0)); }
};

/// Returns a list of the tank as a stored field, with the limit that its row of the table names.
template <class Module> auto StoredList(auto& stream, auto& tank) {
    constexpr auto& row = RowOf<Module>();
    const auto& limits = stream.Context().template Resolve<IReadSettings>();
    return Limited(tank.records.*row.snapshots, (limits.*row.storedLimit)());
}

/// The last three arguments stand in for the members that are stored in another form than the snapshot holds them in.
void TankFields(auto& stream, auto& tank, auto& waterType, auto& dressing, auto& equipment) {
    const auto maxStateLength = stream.Context().template Resolve<IModuleContent<TankModule>>().MaxStateLength();

    stream.Fields(tank.identity, tank.source, tank.name, waterType);
    stream.Fields(tank.shape.kind, Limited(tank.shape.measures, MaxMeasures), OnlyIn<FormerMeasures>{{0, 12}});

    stream.Fields(StoredList<FishModule>(stream, tank), StoredList<DecorationModule>(stream, tank));
    stream.Fields(dressing, Nullable(tank.records.ground), StoredList<WallBackgroundModule>(stream, tank));
    stream.Fields(MissingIn{{0, 4}, StoredList<WaterFilterModule>(stream, tank)});
    stream.Fields(MissingIn{{0, 4}, StoredList<RegulatorModule>(stream, tank)}, OnlyIn<FormerList>{{5, 8}});
    stream.Fields(MissingIn{{0, 8}, StoredList<WaterChangerModule>(stream, tank)});
    stream.Fields(MissingIn{{0, 8}, StoredList<DosingUnitModule>(stream, tank)});
    stream.Fields(MissingIn{{0, 8}, StoredList<SupplyModule>(stream, tank)});

    stream.Fields(Limited(tank.serviceState, maxStateLength));
    stream.Fields(tank.colourValues.glassThickness, tank.colourValues.tintStrength, tank.colourValues.colour);
    stream.Fields(tank.valuePair.spare, tank.valuePair.baseThickness, tank.lighting, tank.origin);
    stream.Fields(MissingIn{WithoutEquipment, equipment}, MissingIn{{0, 3}, Nullable(tank.records.room)});
}

}

void TankSnapshot::Write(DataWriter& writer) const {
    const auto storedType = std::int32_t(waterType);
    const auto storedDressing = records.dressing.value_or(DressingSnapshot());
    const auto storedEquipment = equipment.value_or(TankEquipmentSnapshot());
    TankFields(writer, *this, storedType, storedDressing, storedEquipment);
}

TankSnapshot TankSnapshot::Read(DataReader& reader, std::uint16_t version) {
    if (version > SaveVersion) throw UnsupportedVersionException();
    TankSnapshot tank{.version = version};
    std::int32_t storedType = 0;
    DressingSnapshot storedDressing;
    TankEquipmentSnapshot storedEquipment;
    TankFields(reader, tank, storedType, storedDressing, storedEquipment);

    tank.waterType = WaterType(std::uint8_t(storedType));
    // an empty slot is stored as a dressing of no catalogue entry
    if (storedDressing.source != DressingSnapshot().source) tank.records.dressing = std::move(storedDressing);
    if (!WithoutEquipment.Contains(version)) tank.equipment = std::move(storedEquipment);
    return tank;
}

}
