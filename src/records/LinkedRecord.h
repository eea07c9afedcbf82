#pragma once
#include "core/texts/PlainText.h"
#include "records/NamedRecord.h"
#include "records/RecordSeed.h"
#include "records/RecordSnapshot.h"
#include "records/catalogue/CatalogueData.h"
#include "records/catalogue/ModuleLinks.h"

namespace game {

/// A record that was created from a catalogue entry. M::Record derives from this and adds
///
///     Lantern(const Ref<IGameState>& owner, const Seed& seed) : LinkedRecord(owner, seed), brightness(*this, seed.values.brightness) {}
///     LanternValues GetValues() const { return {brightness.Get()}; }
///
template <class M> class LinkedRecord : public NamedRecord<M> {
public:
    using Data = typename M::Data;
    using Link = ModuleLink<Data>;
    using Seed = RecordSeed<M>;
    using Snapshot = RecordSnapshot<M>;

    LinkedRecord(const Ref<IGameState>& owner, const Seed& seed) : NamedRecord<M>(owner, seed.choice, seed.identity), link_(seed.link) {}

    const Ref<Link>& GetLink() const { return link_.Value(); }
    IObservableProperty<Ref<Link>>& ObservableLink() { return link_; }
    const Data& GetData() const { return *GetLink()->GetOrCreate(); }
    ChoiceValue GetChoice() const { return {this->GetService().Choice(), GetData().choiceCount}; }
    Amount Price() const override { return GetData().price; }
    void CollectIdentified(IdentifiedSet& found) override {
        if (found.Add(this)) GetLink()->CollectIdentified(found);
    }

    /// Returns a seed for creating a copy of this record.
    Seed ToSeed() const { return {GetLink(), Self().GetValues(), this->GetService().Choice()}; }

    Snapshot ToSnapshot() const {
        auto& service = this->GetService();
        Snapshot snapshot{Self().GetValues()};
        snapshot.name = this->Name().GetText()->GetString();
        snapshot.identity = service.GetIdentity();
        snapshot.source = GetLink()->GetIdentity();
        snapshot.serviceState = service.ExportState();
        return snapshot;
    }
    /// Returns null if the entry is unknown. A record whose links may belong to the game hides this function.
    static Ref<Link> FindLink(IGameState& owner, const TypedValue& source) {
        return owner.Context().Resolve<ModuleLinks>().Find<Data>(source);
    }
    /// Returns null if the catalogue entry is unknown. `arguments` are passed to the record's constructor after the seed.
    template <class... A>
    static Ref<typename M::Record> Restore(const Ref<IGameState>& owner, const Snapshot& saved, const A&... arguments) {
        auto link = M::Record::FindLink(*owner, saved.source);
        if (!link) return {};
        auto record = New<typename M::Record>(owner, Seed{std::move(link), saved, 0, saved.identity}, arguments...);
        record->Name().SetText(TextFactory::FromPlainString(saved.name));
        record->GetService().RestoreState(saved.serviceState, saved.version);
        return record;
    }

protected:
    /// For the few records that can switch to another catalogue entry.
    void SetLink(Ref<Link> link) { link_.Set(std::move(link)); }

private:
    const typename M::Record& Self() const { return static_cast<const typename M::Record&>(*this); }
    ObservableValue<Ref<Link>> link_;
};

}
