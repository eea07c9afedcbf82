#pragma once
#include "api/kinds/FailureCode.h"
#include "engine/assets/Mesh.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// The stored form of a mesh: everything except its name. Main thread only.
struct MeshHolder {
    static constexpr FailureCode Failure = FailureCode::Mesh;
    static constexpr std::uint16_t Version = 0;
    static constexpr std::int32_t MaxArrayLength = 1 << 20;   ///< the maximum number of vertices

    Ref<engine::Mesh> mesh;

    void Write(DataWriter& writer) const;
    static MeshHolder Read(DataReader& reader, std::uint16_t);
};

}
