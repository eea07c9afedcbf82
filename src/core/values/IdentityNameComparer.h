#pragma once
#include "core/values/IIdentified.h"

namespace game {

/// Sorts things by the keys of their identities.
struct IdentityNameComparer {
    bool ascending = true;
    template <class T> bool operator()(const Ref<T>& a, const Ref<T>& b) const {
        auto order = a->GetIdentity().GetKey().compare(b->GetIdentity().GetKey());
        return ascending ? order < 0 : order > 0;
    }
};

}
