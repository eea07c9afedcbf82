#pragma once
#include "core/ITextService.h"
#include "core/ServiceContainer.h"
#include "records/ICollectsIdentified.h"

namespace game {

/// A thing's data as records refer to it: by the identity that is stored, fetched when it is first needed.
template <class T> class ModuleLink final : public IIdentified, public ICollectsIdentified {
public:
    /// Answers none when the game no longer knows the thing.
    using Loader = Ref<T> (*)(ServiceContainer& context, const TypedValue& identity);

    ModuleLink(ServiceContainer& context, TypedValue identity, Loader load)
        : context_(context), identity_(std::move(identity)), load_(load) {}
    /// To data that is at hand.
    ModuleLink(ServiceContainer& context, const Ref<T>& data) : context_(context), identity_(data->GetIdentity()), data_(data) {}

    ServiceContainer& Context() const { return context_; }
    const TypedValue& GetIdentity() const override { return identity_; }
    /// Asks for the data once; only after an error it asks again.
    const Ref<T>& GetOrCreate() {
        if (load_) {
            data_ = load_(context_, identity_);
            load_ = nullptr;
        }
        return data_;
    }
    /// What the thing is called in the language of the moment.
    std::string GetDisplayName() { return context_.Resolve<ITextService>().Translate(GetOrCreate()->nameKey); }
    /// Leaves the data where it is.
    void CollectIdentified(IdentifiedSet& found) override { found.Add(this); }

private:
    ServiceContainer& context_;
    TypedValue identity_;
    Loader load_ = nullptr;
    Ref<T> data_;
};

}
