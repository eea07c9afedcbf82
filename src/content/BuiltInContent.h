#pragma once
#include "api/IModuleContent.h"
#include "content/BuiltInService.h"
#include "content/DefinitionTable.h"

namespace game {

/// The built-in content of module M: a table of entries, and a factory for the services of its records.
template <class M> class BuiltInContent : public IModuleContent<M> {
public:
    using Table = DefinitionTable<typename M::Data>;
    using Factory = Ref<typename M::Service> (*)(const ServiceSetup<M>& setup);

    BuiltInContent(Ref<Table> table, Factory factory) : table_(std::move(table)), factory_(factory) {}

    /// Lists the whole table for every query.
    std::vector<Ref<typename M::Data>> List(const CatalogueQuery&) const override { return table_->Entries(); }

    Ref<typename M::Service> CreateService(typename M::Record& record, int choice) override {
        return factory_({record, record.NewIdentity(), choice});
    }
    Ref<typename M::Service> RestoreService(typename M::Record& record, const TypedValue& identity) override {
        return factory_({record, identity});
    }
    std::int32_t MaxStateLength() const override { return 10; }

private:
    Ref<Table> table_;
    Factory factory_;
};

/// Registers the content of module M and returns its empty table. `factory` creates the services.
template <class M>
DefinitionTable<typename M::Data>& RegisterModule(ServiceContainer& services, Lookup lookup, typename BuiltInContent<M>::Factory factory) {
    auto& table = RegisterTable<typename M::Data>(services, lookup);
    services.Register<IModuleContent<M>>(New<BuiltInContent<M>>(&table, factory));
    return table;
}

/// Registers a module whose services are all of one class.
template <class M, class Service> DefinitionTable<typename M::Data>& RegisterModule(ServiceContainer& services, Lookup lookup) {
    return RegisterModule<M>(services, lookup,
                             [](const ServiceSetup<M>& setup) -> Ref<typename M::Service> { return New<Service>(setup); });
}

}
