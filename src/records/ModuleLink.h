#pragma once
#include "api/IKeyedTable.h"
#include "base/LazyValue.h"
#include "core/ITextService.h"
#include "core/ServiceContainer.h"
#include "records/ICollectsIdentified.h"

namespace game {

/// A thing's data as records refer to it: by the identity that is stored, fetched when it is first needed. Lists filter links by their data.
template <class T> class ModuleLink final : public IIdentified, public IKeyedTable, public ICollectsIdentified {
public:
    /// Answers none when the game no longer knows the thing.
    using Loader = Ref<T> (*)(ServiceContainer& context, const TypedValue& identity);

    ModuleLink(ServiceContainer& context, TypedValue identity, Loader load)
        : context_(context), identity_(std::move(identity)), data_([this, load] { return load(context_, identity_); }) {}
    /// To data that is at hand.
    ModuleLink(ServiceContainer& context, const Ref<T>& data)
        : context_(context), identity_(data->GetIdentity()), data_([data] { return data; }) {}

    ServiceContainer& Context() const { return context_; }
    const TypedValue& GetIdentity() const override { return identity_; }
    /// Asks for the data once; only after an error it asks again.
    const Ref<T>& GetOrCreate() const { return data_.Value(); }
    bool Test(std::uint8_t code) const override { return GetOrCreate()->Test(code); }
    Verdict TestWith(std::uint8_t code, const Shared* argument) const override { return GetOrCreate()->TestWith(code, argument); }
    /// What the thing is called in the language of the moment.
    std::string GetDisplayName() const { return context_.Resolve<ITextService>().Translate(GetOrCreate()->nameKey); }
    /// Leaves the data where it is.
    void CollectIdentified(IdentifiedSet& found) override { found.Add(this); }

private:
    ServiceContainer& context_;
    TypedValue identity_;
    mutable LazyValue<Ref<T>> data_;
};

}
