#pragma once
#include "base/Event.h"

namespace game {

/// A value that can be read and observed, but not set.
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

/// The writable side of an observable value: a member of its owner, exposed to others as IObservableProperty.
/// Handlers run synchronously. Setting an equal value does not notify.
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
    /// Sets the value without notifying, for owners that change more before they call `NotifyChanged`.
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

/// An object that raises one event for any change to it. Views bind to it.
class IChangeNotifier {
public:
    virtual Event<>& Changes() = 0;

protected:
    ~IChangeNotifier() = default;
};

}
