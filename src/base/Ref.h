#pragma once
#include "base/Errors.h"
#include <atomic>
#include <concepts>
#include <cstddef>
#include <functional>
#include <utility>

namespace game {

// `New<T>(…)` makes an object that others may know, and answers a `Ref<T>`. Who owns the object keeps the `Ref`. Who only knows it, as a part
// knows its whole, keeps a `WeakRef`: objects that own each other in a ring never go. An object may hand itself out in its constructor already.

/// Base of every object that others may share or watch. Interfaces inherit it virtually.
class Shared {
public:
    Shared(const Shared&) = delete;
    Shared& operator=(const Shared&) = delete;
    virtual ~Shared() {
        counts_->owners = Dying;
        DropWatcher(counts_);
    }

protected:
    Shared() = default;

private:
    template <class> friend class Ref;
    template <class> friend class WeakRef;
    struct Counts {
        std::atomic<int> owners{1}, watchers{1};
    };                                         // New owns the object until it hands it out
    static constexpr int Dying = -(1 << 30);   // no Ref made while dying can end or revive the object
    Counts* counts_ = new Counts;

    void Own() { counts_->owners.fetch_add(1, std::memory_order_relaxed); }
    void Drop() {
        if (counts_->owners.fetch_sub(1, std::memory_order_acq_rel) != 1) return;
        counts_->owners = Dying;
        delete this;
    }
    static void DropWatcher(Counts* c) {
        if (c->watchers.fetch_sub(1, std::memory_order_acq_rel) == 1) delete c;
    }
    static bool TryOwn(Counts* c) {
        for (int n = c->owners.load(); n > 0;)
            if (c->owners.compare_exchange_weak(n, n + 1)) return true;
        return false;
    }
};

/// Shares ownership. Copies and dies without knowing T, so headers need only declare it.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object), shared_(object) {
        if (shared_) shared_->Own();
    }
    Ref(const Ref& o) : object_(o.object_), shared_(o.shared_) {
        if (shared_) shared_->Own();
    }
    Ref(Ref&& o) noexcept : object_(std::exchange(o.object_, nullptr)), shared_(std::exchange(o.shared_, nullptr)) {}
    template <class U>
        requires std::convertible_to<U*, T*> Ref(Ref<U> o)
            : object_(std::exchange(o.object_, nullptr)), shared_(std::exchange(o.shared_, nullptr)) {}
        ~Ref() {
            if (shared_) shared_->Drop();
        }
        Ref& operator=(Ref o) noexcept {
            std::swap(object_, o.object_);
            std::swap(shared_, o.shared_);
            return *this;
        }

        T* Get() const { return object_; }
        T* operator->() const {
            if (!object_) throw NullReferenceError("An empty reference was used.");
            return object_;
        }
        T& operator*() const { return *operator->(); }
        explicit operator bool() const { return object_; }
        template <class U> bool operator==(const Ref<U>& o) const { return shared_ == o.shared_; }
        bool operator==(std::nullptr_t) const { return !shared_; }

    private:
        template <class> friend class Ref;
        template <class> friend class WeakRef;
        template <class U, class... A> friend Ref<U> New(A&&...);
        T* object_ = nullptr;
        Shared* shared_ = nullptr;
};

template <class T, class... A> Ref<T> New(A&&... a) {
    Ref<T> made;
    made.object_ = new T(std::forward<A>(a)...);
    made.shared_ = made.object_;
    return made;
}

/// Watches an object without keeping it. `watch->X()` throws once the object is gone.
template <class T> class WeakRef {
public:
    WeakRef() = default;
    WeakRef(T* object) : object_(object), shared_(object), counts_(object ? shared_->counts_ : nullptr) {
        if (counts_) ++counts_->watchers;
    }
    WeakRef(const Ref<T>& r) : WeakRef(r.Get()) {}
    WeakRef(const WeakRef& o) : object_(o.object_), shared_(o.shared_), counts_(o.counts_) {
        if (counts_) ++counts_->watchers;
    }
    WeakRef(WeakRef&& o) noexcept : object_(o.object_), shared_(o.shared_), counts_(std::exchange(o.counts_, nullptr)) {}
    ~WeakRef() {
        if (counts_) Shared::DropWatcher(counts_);
    }
    WeakRef& operator=(WeakRef o) noexcept {
        std::swap(object_, o.object_);
        std::swap(shared_, o.shared_);
        std::swap(counts_, o.counts_);
        return *this;
    }

    /// Keeps the object while it is used; empty once it is gone.
    Ref<T> Lock() const {
        Ref<T> r;
        if (counts_ && Shared::TryOwn(counts_)) {
            r.object_ = object_;
            r.shared_ = shared_;
        }
        return r;
    }
    Ref<T> operator->() const { return Lock(); }
    bool operator==(const WeakRef& o) const { return counts_ == o.counts_; }

private:
    T* object_ = nullptr;
    Shared* shared_ = nullptr;
    Shared::Counts* counts_ = nullptr;
};

/// The object as another interface that it may implement, or empty.
template <class T, class U> Ref<T> As(const Ref<U>& r) { return Ref<T>(dynamic_cast<T*>(r.Get())); }

}

/// By object, as references compare.
template <class T> struct std::hash<game::Ref<T>> {
    std::size_t operator()(const game::Ref<T>& reference) const { return std::hash<T*>()(reference.Get()); }
};
