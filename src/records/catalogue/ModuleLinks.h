#pragma once
#include "api/IModuleContent.h"
#include "base/FunctionRef.h"
#include "base/Map.h"
#include "records/catalogue/ModuleLink.h"

namespace game {

/// The cache of all modules' links: all references to a catalogue entry share one link.
class ModuleLinks final : public virtual Shared {
public:
    template <class M> using Link = ModuleLink<typename M::Data>;

    explicit ModuleLinks(ServiceContainer& context);
    ~ModuleLinks() override;

    /// Returns the link to data that is already loaded.
    template <class M> Ref<Link<M>> Get(const Ref<typename M::Data>& data) {
        return Share<Link<M>>(data->GetIdentity(), [&] { return New<Link<M>>(context_, data); });
    }
    /// Returns the link to the entry with this identity, or null if it is unknown.
    template <class M> Ref<Link<M>> Find(const TypedValue& identity) {
        auto known = context_.Resolve<IModuleContent<M>>().Find(identity);
        if (!known) return {};
        return Share<Link<M>>(*known, [&] {
            return New<Link<M>>(context_, *known, [](ServiceContainer& context, const TypedValue& asked) {
                return context.Resolve<IModuleContent<M>>().GetData(asked);
            });
        });
    }

private:
    template <class L> Ref<L> Share(const TypedValue& identity, FunctionRef<Ref<Shared>()> create) {
        return &dynamic_cast<L&>(GetOrCreate(identity, typeid(L), create));
    }
    /// Throws CastError if the cached link is of another type.
    Shared& GetOrCreate(const TypedValue& identity, const std::type_info& type, FunctionRef<Ref<Shared>()> create);

    ServiceContainer& context_;
    Map<TypedValue, Ref<Shared>> links_;
};

}
