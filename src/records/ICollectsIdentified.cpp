/*
 * Keeps objects unique by address, not by identity value: a hash index finds duplicates while a
 * list keeps the order.
 */
#include "records/ICollectsIdentified.h"
#include <unordered_set>

namespace game {

struct IdentifiedSet::Index : std::unordered_set<const IIdentified*> {};

IdentifiedSet::IdentifiedSet() : index_(std::make_unique<Index>()) {}
// Defined here because unique_ptr needs the complete Index to delete it.
IdentifiedSet::~IdentifiedSet() = default;

bool IdentifiedSet::Add(const Ref<IIdentified>& item) {
    auto isNew = index_->insert(item.Get()).second;
    if (isNew) items_.push_back(item);
    return isNew;
}

}
