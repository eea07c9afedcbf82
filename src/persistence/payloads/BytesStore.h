/*
 * Lets ValueStore save plain byte blocks: saving copies the caller's bytes into an item, and
 * loading moves them out of it again.
 */
#pragma once
#include "persistence/payloads/BytesItem.h"
#include "persistence/payloads/ValueStore.h"

namespace game {

struct BytesKind {
    using Value = Bytes;
    using Item = BytesItem;
    static constexpr std::string_view Extension = "bytes";
    static Item ToItem(ServiceContainer&, const Value& value) { return {value}; }
    static Value ToValue(ServiceContainer&, Item item) { return std::move(item.data); }
};
using BytesStore = ValueStore<BytesKind>;

}
