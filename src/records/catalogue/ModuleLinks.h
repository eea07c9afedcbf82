#pragma once
#include "api/ICatalogue.h"
#include "api/IModuleContent.h"
#include "base/FunctionRef.h"
#include "base/Map.h"
#include "records/catalogue/ModuleLink.h"
#include "records/catalogue/StatusRule.h"
#include <span>

namespace game {

/// The cache of all catalogues' links: all references to a catalogue entry share one link.
class ModuleLinks final : public virtual Shared {
public:
    template <class Data> using Link = Ref<ModuleLink<Data>>;

    explicit ModuleLinks(ServiceContainer& context);
    ~ModuleLinks() override;

    /// Returns the link to data that is already loaded.
    template <class Data> Link<Data> Get(const Ref<Data>& data) {
        return Share<Data>(data->GetIdentity(), [&] { return New<ModuleLink<Data>>(context_, data); });
    }
    template <class Data> std::vector<Link<Data>> GetAll(const std::vector<Ref<Data>>& entries) {
        std::vector<Link<Data>> links;
        for (auto& data : entries) links.push_back(Get(data));
        return links;
    }

    /// Returns the link to the entry with this identity, or null if it is unknown.
    template <class Data> Link<Data> Find(const TypedValue& identity) {
        auto known = context_.Resolve<ICatalogue<Data>>().Find(identity);
        if (!known) return {};
        return Share<Data>(*known, [&] { return New<ModuleLink<Data>>(context_, *known, &Load<Data>); });
    }
    /// Returns one link for each identity: null where it is unknown.
    template <class Data> std::vector<Link<Data>> FindAll(std::span<const TypedValue> identities) {
        std::vector<Link<Data>> links;
        for (auto& identity : identities) links.push_back(Find<Data>(identity));
        return links;
    }

    /// Returns the links of the entries that the rule accepts, in their order.
    template <class Data> std::vector<Link<Data>> Filter(const std::vector<Ref<Data>>& entries, const StatusRule& rule) {
        auto links = GetAll(entries);
        std::erase_if(links, [&](auto& link) { return rule.Evaluate(*link) != Verdict::Accepted; });
        return links;
    }
    /// Returns the links of module M's entries that the rule accepts, without `excluded`.
    template <class M>
    std::vector<Link<typename M::Data>> List(const CatalogueQuery& query = {}, const StatusRule& rule = *KindLabel::Always(),
                                             const Link<typename M::Data>& excluded = {}) {
        auto links = Filter(context_.Resolve<IModuleContent<M>>().List(query), rule);
        std::erase(links, excluded);
        return links;
    }

private:
    template <class Data> static Ref<Data> Load(ServiceContainer& context, const TypedValue& identity) {
        return context.Resolve<ICatalogue<Data>>().GetData(identity);
    }
    template <class Data> Link<Data> Share(const TypedValue& identity, FunctionRef<Ref<Shared>()> create) {
        return &dynamic_cast<ModuleLink<Data>&>(GetOrCreate(identity, typeid(ModuleLink<Data>), create));
    }
    /// Throws CastError if the cached link is of another type.
    Shared& GetOrCreate(const TypedValue& identity, const std::type_info& type, FunctionRef<Ref<Shared>()> create);

    ServiceContainer& context_;
    Map<TypedValue, Ref<Shared>> links_;
};

}
