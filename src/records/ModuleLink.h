#pragma once
#include "core/IIdentified.h"
#include "core/ServiceContainer.h"

namespace game {

/// A thing's data as a record refers to it: by the identity that is stored, fetched when it is first needed.
template <class T> class ModuleLink : public IIdentified {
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

private:
    ServiceContainer& context_;
    TypedValue identity_;
    Loader load_ = nullptr;
    Ref<T> data_;
};

}
