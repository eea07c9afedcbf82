#include "tank/storage/TankSaveHolder.h"

namespace game {

static void HolderFields(auto& stream, auto& holder) { stream.Fields(holder.snapshot, MissingIn{{0, 8}, holder.allowsCopies}); }

void TankSaveHolder::MarkWorkshop(bool isOwn, IGameState& owner) {
    const auto strangers = allowsCopies ? TankOrigin::SharedCopyable : TankOrigin::Shared;
    snapshot.MarkOrigin(isOwn ? TankOrigin::MyShared : strangers, owner);
}

void TankSaveHolder::Write(DataWriter& writer) const {
    writer.WriteVersion(SaveVersion);
    HolderFields(writer, *this);
}

TankSaveHolder TankSaveHolder::Read(DataReader& reader, std::uint16_t) {
    reader.ReadVersion(SaveVersion);
    TankSaveHolder holder;
    HolderFields(reader, holder);
    return holder;
}

}
