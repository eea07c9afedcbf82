#include "steam/workshop/LocalWorkshopItem.h"
#include "support/Damaged.h"
#include "support/FakeAppServices.h"
#include "support/StoredBytes.h"
#include "support/TankFixture.h"
#include "support/TempFolder.h"
#include <cstdlib>

using namespace game;

namespace {

/// A game, and the folder of an item that holds a stocked tank.
struct Subscriber : TankFixture {
    Subscriber() {
        services.Register<IAppServices>(New<FakeAppServices>(folder.path));
        tankFile = WriteToBytes(services, TankSaveHolder{TankSnapshot::Capture(*TankModel::Create(game, StockedConfig()))});
        // Damage tells nothing unless the whole folder gives a tank.
        PutItem(tankFile);
        if (!Check()) std::abort();
    }
    void Put(const char* name, const Bytes& contents, StreamMode mode) {
        DataWriter writer(services, mode);
        for (auto byte : contents) writer.WriteByte(byte);
        FileOps::WriteFile(folder.path / "item" / name, writer.Finish(), 0).ThrowIfFailed();
    }
    void PutItem(const Bytes& tank) {
        Put("Origin", WriteToBytes(services, WorkshopItemOrigin{1, 2, 3}), StreamMode::Enciphered);
        Put("Tank", tank, StreamMode::CompressedEnciphered);
    }
    /// Returns whether the item gives a tank. If it does, the tank must be one that can be saved.
    bool Check() {
        auto item = LocalWorkshopItem::Read(7, {services, StoragePath(StorageRoot::None, {(folder.path / "item").string()})}, 1);
        auto tank = item->RestoreIntoTank(game);
        if (tank && (item->Info().id != 7 || WriteToBytes(services, TankSaveHolder{TankSnapshot::Capture(*tank)}).empty())) std::abort();
        scheduler->RunAll();
        return bool(tank);
    }

    TempFolder folder;
    Bytes tankFile;
};

}

/// The input is read as the decoded origin of an item, as damage to its decoded tank file, and as that file's own bytes.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static Subscriber subscriber;
    const Bytes input(data, data + size);
    subscriber.Put("Origin", input, StreamMode::Enciphered);
    subscriber.Check();

    subscriber.PutItem(Damaged(subscriber.tankFile, input));
    subscriber.Check();

    subscriber.Put("Tank", input, StreamMode::Plain);
    subscriber.Check();
    return 0;
}
