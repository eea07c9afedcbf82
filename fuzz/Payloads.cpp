/*
 * Passes the input to the item type that its first byte selects, and checks that serializing it is
 * stable. Input that can't be deserialized is accepted. Otherwise the item is written, read back
 * and written again, and the two outputs must match. A texture that passes is also decoded.
 */
#include "persistence/payloads/BytesItem.h"
#include "persistence/payloads/MeshHolder.h"
#include "persistence/payloads/TextureCodec.h"
#include "persistence/streams/Serializer.h"
#include "support/QueuedScheduler.h"
#include <cstdlib>

using namespace game;

namespace {

ServiceContainer& Services() {
    static ServiceContainer services;
    // Registers on the first call only; later calls find the scheduler in the same static
    // container.
    if (!services.Find<IActionScheduler>()) services.Register<IActionScheduler>(New<QueuedScheduler>());
    return services;
}

/// Whatever reads successfully must survive a write and a second read unchanged.
template <class Item> std::optional<Item> Check(std::span<const std::uint8_t> data) {
    Serializer serializer(Services(), StreamMode::Plain);
    auto item = serializer.DeserializeFromBytes<Item>(data);
    if (!item) return {};
    auto once = serializer.SerializeToBytes(item.Value()).Value();
    auto twice = serializer.SerializeToBytes(serializer.DeserializeFromBytes<Item>(once).Value()).Value();
    if (once != twice) std::abort();
    return item.Value();
}

}

/// The first byte of a payload is its kind.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size == 0) return 0;
    // The kind byte stays in the data handed on. Other kinds match no case and end the run
    // normally.
    switch (PayloadKind(data[0])) {
        case PayloadKind::Mesh: Check<MeshHolder>({data, size}); break;
        case PayloadKind::Bytes: Check<BytesItem>({data, size}); break;
        case PayloadKind::Texture:
            // The decoded result is dropped, since only the decoding itself is exercised.
            if (auto texture = Check<TextureData>({data, size})) (void)TextureCodec::Decode(Services(), *texture, true);
            break;
    }
    return 0;
}
