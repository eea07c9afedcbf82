#include "content/ContentFixture.h"
#include "modules/decorations/DecorationGroup.h"
#include "support/Damaged.h"
#include "water/VesselShape.h"
#include <cstdlib>

using namespace game;

namespace {

ContentFixture& Content() {
    static ContentFixture content;
    return content;
}

Bytes Write(const DecorationSnapshot& snapshot) {
    DataWriter writer(Content().services);
    writer.WriteObject(snapshot);
    return writer.Finish();
}

Result<DecorationSnapshot> Read(std::span<const std::uint8_t> data, std::uint16_t version) {
    return AttemptValue(0, [&] { return DataReader(Content().services, data).ReadObject<DecorationSnapshot>(version); });
}

/// Returns a coated plant inside so many groups, which may be more than a file can hold.
Bytes Nested(int depth, const VesselShape& shape) {
    auto& game = Content().game;
    auto model = FindDecorationLink(*game, {IdentityKind::DecorationModel, "3"});
    auto plant = New<Decoration>(game, DecorationSeed::Of(model, 0, shape), shape)->ToSnapshot();
    plant.identity = {IdentityKind::Decoration, "1"};
    plant.coating->identity = {IdentityKind::DecorationCoating, "2"};

    DataWriter writer(Content().services);
    for (int level = 0; level < depth; ++level)
        writer.Fields(plant.name, plant.identity, true, plant.name, TypedValue(IdentityKind::DecorationGroup, "3"), std::int32_t(1));
    writer.WriteObject(plant);
    for (int level = 0; level < depth; ++level) {
        writer.Fields(plant.size, plant.state, false);
        writer.WriteBytes(plant.serviceState);
        writer.Fields(plant.stress, plant.tag);
    }
    return writer.Finish();
}

/// Whatever reads must load or be skipped; what loads must be copied, and survive saving and loading unchanged.
void Check(std::span<const std::uint8_t> data, std::uint16_t version, const VesselShape& shape) {
    auto saved = Read(data, version);
    if (!saved) return;
    auto decoration = Decoration::Restore(Content().game, saved.Value(), shape);
    if (!decoration) return;
    if (!decoration->GetData().size.RangeFor(shape.Litres()).Contains(decoration->Size())) std::abort();
    if (decoration->Duplicate()->Price() != decoration->Price()) std::abort();

    auto once = Write(decoration->ToSnapshot());
    auto again = Decoration::Restore(Content().game, Read(once, SaveVersion).Value(), shape);
    if (Write(again->ToSnapshot()) != once) std::abort();
}

}

/// The first byte is the version and the second a depth. The rest is read as it is, and also as damage to a decoration of that depth.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size < 2) return 0;
    static const auto shape = VesselShape::OfVolume(VesselKind::Container, 100);
    const std::uint16_t version = data[0] % (SaveVersion + 2);
    Check({data + 2, size - 2}, version, shape);

    Check(Damaged(Nested(data[1] % (MaxGroupDepth + 3), shape), {data + 2, size - 2}), version, shape);
    return 0;
}
