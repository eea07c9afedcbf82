#pragma once
#include "records/RecordSeed.h"
#include "records/catalogue/ModuleLinks.h"
#include "records/containers/RecordRules.h"
#include <utility>

namespace game {

/// Returns the seed of the coating, of module M, that the entry's new records have. Its link is null if they have none.
template <class M, class Data> RecordSeed<M> DefaultCoatingOf(const ModuleLink<Data>& link) {
    auto& data = *link.GetOrCreate();
    if (!data.HasCoatings() || !data.defaultCoating) return {};
    return RecordSeed<M>::Of(link.Context().template Resolve<ModuleLinks>().Get(data.defaultCoating));
}

/// The rule of the coating slot of a decoration, wall background or ground. It allows every change and notifies the carrier's service.
template <class Carrier, class M> class CoatingRule final : public IRecordSlotRule<M> {
public:
    using Item = Ref<typename M::Record>;

    /// `initial` is used once, and has no link if the carrier starts without a coating.
    CoatingRule(Carrier& carrier, RecordSeed<M> initial) : carrier_(carrier), initial_(std::move(initial)) {}

    Item CreateInitial() override { return Create(std::exchange(initial_, {})); }
    Item CreateReplacement() override { return Create(carrier_.DefaultCoating()); }
    void OnAdded(const Item& coating, const Ref<Shared>&) override { OnReplaced({}, coating); }
    void OnRemoved(const Item& old, const Item& replacement) override { OnReplaced(old, replacement); }
    void OnReplaced(const Item& old, const Item& coating) override {
        carrier_.GetService().OnCoatingChanged(old ? &old->GetService() : nullptr, coating ? &coating->GetService() : nullptr);
    }

private:
    Item Create(const RecordSeed<M>& seed) const { return seed.link ? New<typename M::Record>(carrier_.Owner(), seed) : nullptr; }

    Carrier& carrier_;
    RecordSeed<M> initial_;
};

}
