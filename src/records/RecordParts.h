#pragma once
#include "base/Errors.h"
#include "base/Ref.h"
#include <vector>

namespace game::RecordParts {

/// Returns the first part of this kind, or an empty reference. Throws CastError if that part is not a `Part`.
template <class Part, class Base, class Kind> Ref<Part> FindByKind(const std::vector<Ref<Base>>& parts, Kind kind) {
    for (auto& part : parts) {
        if (!part || part->Kind() != kind) continue;
        if (auto found = As<Part>(part)) return found;
        throw CastError("The record's part has another type than its kind says.");
    }
    return {};
}

}
