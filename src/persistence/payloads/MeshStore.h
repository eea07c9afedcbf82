/*
 * Lets ValueStore save meshes. Both conversions only hand on the reference, so the item and the
 * value share one mesh.
 */
#pragma once
#include "persistence/payloads/MeshHolder.h"
#include "persistence/payloads/ValueStore.h"

namespace game {

struct MeshKind {
    using Value = Ref<engine::Mesh>;
    using Item = MeshHolder;
    static constexpr std::string_view Extension = "mesh";
    static Item ToItem(ServiceContainer&, const Value& value) { return {value}; }
    static Value ToValue(ServiceContainer&, const Item& item) { return item.mesh; }
};
using MeshStore = ValueStore<MeshKind>;

}
