#pragma once
#include "base/Event.h"

namespace game {

/// A value that others watch but don't set.
template <class T> class IObservableProperty {
public:
    virtual const T& Value() const = 0;
    /// `invokeNow` calls the handler once, before this returns.
    virtual void Subscribe(const Handler<>& handler, bool invokeNow = false) = 0;
    virtual void SubscribeValue(const Handler<const T&>& handler, bool invokeNow = false) = 0;
    virtual void Unsubscribe(const Handler<>& handler) = 0;
    virtual void UnsubscribeValue(const Handler<const T&>& handler) = 0;
    /// Runs the handlers although nothing changed.
    virtual void NotifyChanged() = 0;

protected:
    ~IObservableProperty() = default;
};

/// An observable value in its owner's hands: a member of the owner, shown to others as IObservableProperty.
/// Handlers run at once, inside the call; setting an equal value tells nobody.
template <class T> class ObservableValue final : public IObservableProperty<T> {
public:
    explicit ObservableValue(T value = {}) : value_(std::move(value)) {}
    ObservableValue(const ObservableValue&) = delete;
    ObservableValue& operator=(const ObservableValue&) = delete;

    const T& Value() const override { return value_; }
    void Set(T value) {
        if (value == value_) return;
        value_ = std::move(value);
        NotifyChanged();
    }
    /// Tells nobody: for owners who have more to change before they call NotifyChanged.
    void Store(T value) { value_ = std::move(value); }

    void Subscribe(const Handler<>& handler, bool invokeNow = false) override {
        changed_.Add(handler);
        if (invokeNow) handler();
    }
    void SubscribeValue(const Handler<const T&>& handler, bool invokeNow = false) override {
        valueChanged_.Add(handler);
        if (invokeNow) handler(T(value_));
    }
    void Unsubscribe(const Handler<>& handler) override { changed_.Remove(handler); }
    void UnsubscribeValue(const Handler<const T&>& handler) override { valueChanged_.Remove(handler); }
    void NotifyChanged() override {
        changed_.Raise();
        if (valueChanged_.HasHandlers()) valueChanged_.Raise(T(value_));   // a copy: a handler may set the value again
    }

private:
    T value_;
    Event<> changed_;
    Event<const T&> valueChanged_;
};

/// An object that tells when anything about it changed; views bind to it.
class IChangeNotifier {
public:
    virtual Event<>& Changes() = 0;

protected:
    ~IChangeNotifier() = default;
};

}
