#pragma once
#include "api/CatalogueQuery.h"
#include "core/values/IIdentified.h"
#include <vector>

namespace game {

/// Lists the catalogue entries of module M and creates the services of its records.
/// Each module registers one, beside its ICatalogue<M::Data>.
template <class M> class IModuleContent : public virtual Shared {
public:
    virtual std::vector<Ref<typename M::Data>> List(const CatalogueQuery& query) const = 0;

    /// Creates the service of a new record, with a fresh identity. `choice` is the entry's variant, counted from 0.
    virtual Ref<typename M::Service> CreateService(typename M::Record& record, int choice) = 0;
    /// Creates the service of a loaded record, with its saved identity.
    virtual Ref<typename M::Service> RestoreService(typename M::Record& record, const TypedValue& identity) = 0;
    /// The maximum size of a service's state, in bytes.
    virtual std::int32_t MaxStateLength() const = 0;
};

}
