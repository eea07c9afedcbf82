#pragma once
#include "api/IKeyedTable.h"
#include "base/LazyValue.h"
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "records/ICollectsIdentified.h"
#include "records/money/Amount.h"

namespace game {

/// A record's reference to a catalogue entry: the stored identity, and the data, loaded on first use.
template <class T> class ModuleLink : public IIdentified, public IKeyedTable, public ICollectsIdentified {
public:
    /// Returns null if the entry is unknown.
    using Loader = Ref<T> (*)(ServiceContainer& context, const TypedValue& identity);

    ModuleLink(ServiceContainer& context, TypedValue identity, Loader load)
        : context_(context), identity_(std::move(identity)), data_([this, load] { return load(context_, identity_); }) {}
    /// Links to data that is already loaded.
    ModuleLink(ServiceContainer& context, const Ref<T>& data)
        : context_(context), identity_(data->GetIdentity()), data_([data] { return data; }) {}

    ServiceContainer& Context() const { return context_; }
    /// The entry's price, and the refund for giving it up.
    Amount Price() const { return GetOrCreate()->price; }
    Amount RefundValue() const { return Amount::Zero; }
    const TypedValue& GetIdentity() const override { return identity_; }
    /// Loads the data once; retries only after an exception.
    const Ref<T>& GetOrCreate() const { return data_.Value(); }
    bool Test(ItemKind kind) const override { return GetOrCreate()->TestInGame(kind, context_); }
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override {
        return GetOrCreate()->TestWith(condition, argument);
    }
    /// Returns the entry's name in the current language.
    virtual std::string GetDisplayName() const { return context_.Resolve<ITextService>().Translate(GetOrCreate()->nameKey); }
    /// Adds only the link and does not load the data.
    void CollectIdentified(IdentifiedSet& found) override { found.Add(this); }

protected:
    /// For links that belong to a game and create their data themselves.
    ModuleLink(ServiceContainer& context, TypedValue identity, std::function<Ref<T>()> create)
        : context_(context), identity_(std::move(identity)), data_(std::move(create)) {}

private:
    ServiceContainer& context_;
    TypedValue identity_;
    mutable LazyValue<Ref<T>> data_;
};

}
