#include "tank/storage/TankFile.h"
#include "content/ContentFixture.h"
#include "support/Damaged.h"
#include "support/StoredBytes.h"
#include "support/TankFixture.h"
#include <cstdlib>

using namespace game;

namespace {

TankFixture& Tanks() {
    static TankFixture tanks;
    return tanks;
}

Bytes Save(const ITank& tank) {
    return WriteToBytes(Tanks().services, TankFile{{TankSnapshot::Capture(tank)}, {{MountClass{}, {1, 2, 3}}}});
}

/// Returns null for a file that is refused.
Ref<ITank> Load(std::span<const std::uint8_t> file) {
    auto load = [&] { return TankModel::Restore(Tanks().game, DataReader(Tanks().services, file).ReadObject<TankFile>().tank.snapshot); };
    return AttemptValue(0, load).ValueOr({});
}

const Bytes& StockedFile() {
    static const Bytes file = [] {
        auto tank = TankModel::Create(Tanks().game, Tanks().StockedConfig());
        tank->GetEquipment().AdvanceStep(TimeSpanKind::Hour);
        return Save(*tank);
    }();
    return file;
}

/// Whatever loads must live for an hour, and then be saved and loaded again.
void Check(std::span<const std::uint8_t> file) {
    auto tank = Load(file);
    if (!tank) return;
    if (tank->IsWaterRunning()) tank->GetEquipment().AdvanceStep(TimeSpanKind::Hour);
    Tanks().scheduler->RunAll();
    if (!Load(Save(*tank))) std::abort();
}

}

/// The input is read as a decoded tank file, and also as damage to the file of a stocked tank.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    Check({data, size});
    Check(Damaged(StockedFile(), {data, size}));
    Tanks().scheduler->RunAll();
    return 0;
}
