#pragma once
#include "api/IModuleContent.h"
#include "base/Map.h"
#include "records/ModuleLink.h"

namespace game {

/// The links of all modules: whoever refers to the same thing of the catalogue shares one link.
class ModuleLinks final : public virtual Shared {
public:
    template <class M> using Link = ModuleLink<typename M::Data>;

    explicit ModuleLinks(ServiceContainer& context) : context_(context) {}

    /// To data that is at hand.
    template <class M> Ref<Link<M>> Get(const Ref<typename M::Data>& data) {
        return Share<Link<M>>(data->GetIdentity(), [&] { return New<Link<M>>(context_, data); });
    }
    /// To whatever has this identity; none when the game doesn't know it.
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
    template <class L, class Make> Ref<L> Share(const TypedValue& identity, Make&& make) {
        auto& shared = links_.GetOrAdd(identity);
        if (!shared) shared = make();
        if (auto link = As<L>(shared)) return link;
        throw CastError("Two modules took " + identity.GetText() + " for theirs.");
    }
    ServiceContainer& context_;
    Map<TypedValue, Ref<Shared>> links_;
};

}
