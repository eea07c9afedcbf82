#pragma once
#include "base/Errors.h"
#include <atomic>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <utility>

namespace game {

// `New<T>(…)` creates a shared object and returns a `Ref<T>`. Owners keep a `Ref`. Back references, as from a child to its parent, are
// `WeakRef`s, because a cycle of `Ref`s leaks. A constructor may already make a `Ref` or `WeakRef` from `this`.

/// Base of every reference-counted object. Interfaces inherit it virtually.
class Shared {
public:
    Shared(const Shared&) = delete;
    Shared& operator=(const Shared&) = delete;
    virtual ~Shared() {
        MarkDestroying();
        if (auto state = state_.load(std::memory_order_relaxed); !IsCount(state)) ReleaseWeak(ToCounts(state));
    }

protected:
    Shared() = default;

private:
    template <class> friend class Ref;
    template <class> friend class WeakRef;
    /// Made for the first WeakRef. Lives until the object and all its WeakRefs are destroyed.
    struct Counts {
        std::atomic<int> strong{0};
        std::atomic<int> weak{1};   ///< the object itself holds one
    };
    /// An odd number holds the strong count, above its lowest bit. An even one is the address of the Counts.
    using State = std::intptr_t;
    static bool IsCount(State state) { return state & 1; }
    static int ToCount(State state) { return int(state >> 1); }
    static State FromCount(int count) { return State(count) * 2 + 1; }
    static Counts* ToCounts(State state) { return reinterpret_cast<Counts*>(state); }
    /// The strong count during destruction: so far below 0 that a Ref created then neither deletes the object again nor revives it.
    static constexpr int Destroying = -(1 << 30);
    std::atomic<State> state_{FromCount(1)};   ///< the first reference is the one that `New` returns

    void AddRef() { ChangeStrong(1); }
    void Release() {
        const bool isOnlyReference = state_.load(std::memory_order_acquire) == FromCount(1);   // then no other thread can see the object
        if (!isOnlyReference && ChangeStrong(-1) != 1) return;
        MarkDestroying();
        delete this;
    }
    /// Returns the count before the change.
    int ChangeStrong(int change) {
        auto state = state_.load(std::memory_order_acquire);
        while (IsCount(state))
            if (state_.compare_exchange_weak(state, state + 2 * change, std::memory_order_acq_rel)) return ToCount(state);
        return ToCounts(state)->strong.fetch_add(change, std::memory_order_acq_rel);
    }
    void MarkDestroying() {
        auto state = state_.load(std::memory_order_relaxed);
        if (IsCount(state)) state_.store(FromCount(Destroying), std::memory_order_relaxed);
        else ToCounts(state)->strong = Destroying;
    }
    Counts* GetOrCreateCounts() {
        auto state = state_.load(std::memory_order_acquire);
        if (!IsCount(state)) return ToCounts(state);
        auto counts = new Counts;
        do counts->strong.store(ToCount(state), std::memory_order_relaxed);
        while (!state_.compare_exchange_weak(state, reinterpret_cast<State>(counts), std::memory_order_acq_rel) && IsCount(state));
        if (IsCount(state)) return counts;
        delete counts;   // another thread was faster
        return ToCounts(state);
    }
    static void ReleaseWeak(Counts* counts) {
        if (counts->weak.fetch_sub(1, std::memory_order_acq_rel) == 1) delete counts;
    }
    static bool TryAddRef(Counts* counts) {
        for (int count = counts->strong.load(); count > 0;)
            if (counts->strong.compare_exchange_weak(count, count + 1)) return true;
        return false;
    }
};

namespace detail {
template <class From, class To>
concept ConvertibleAsPointer = std::convertible_to<From*, To*>;
}

/// A strong reference. It can be copied and destroyed while T is incomplete, so headers need only declare T.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object), shared_(object) {
        if (shared_) shared_->AddRef();
    }
    Ref(const Ref& other) : object_(other.object_), shared_(other.shared_) {
        if (shared_) shared_->AddRef();
    }
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)), shared_(std::exchange(other.shared_, nullptr)) {}
    template <detail::ConvertibleAsPointer<T> U>
    Ref(Ref<U> other) : object_(std::exchange(other.object_, nullptr)), shared_(std::exchange(other.shared_, nullptr)) {}
    ~Ref() {
        if (shared_) shared_->Release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        std::swap(shared_, other.shared_);
        return *this;
    }

    T* Get() const { return object_; }
    T* operator->() const {
        if (!object_) throw NullReferenceError("An empty reference was used.");
        return object_;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return object_; }
    template <class U> bool operator==(const Ref<U>& other) const { return shared_ == other.shared_; }
    bool operator==(std::nullptr_t) const { return !shared_; }

private:
    template <class> friend class Ref;
    template <class> friend class WeakRef;
    template <class U, class... A> friend Ref<U> New(A&&...);
    T* object_ = nullptr;
    Shared* shared_ = nullptr;
};

template <class T, class... A> Ref<T> New(A&&... arguments) {
    Ref<T> created;
    created.object_ = new T(std::forward<A>(arguments)...);
    created.shared_ = created.object_;
    return created;
}

/// A weak reference: it doesn't keep the object alive. `weak->X()` throws NullReferenceError once the object is destroyed.
template <class T> class WeakRef {
public:
    WeakRef() = default;
    WeakRef(T* object) : object_(object), shared_(object), counts_(object ? shared_->GetOrCreateCounts() : nullptr) {
        if (counts_) ++counts_->weak;
    }
    WeakRef(const Ref<T>& reference) : WeakRef(reference.Get()) {}
    WeakRef(const WeakRef& other) : object_(other.object_), shared_(other.shared_), counts_(other.counts_) {
        if (counts_) ++counts_->weak;
    }
    WeakRef(WeakRef&& other) noexcept : object_(other.object_), shared_(other.shared_), counts_(std::exchange(other.counts_, nullptr)) {}
    ~WeakRef() {
        if (counts_) Shared::ReleaseWeak(counts_);
    }
    WeakRef& operator=(WeakRef other) noexcept {
        std::swap(object_, other.object_);
        std::swap(shared_, other.shared_);
        std::swap(counts_, other.counts_);
        return *this;
    }

    /// Returns a strong reference, or an empty one when the object is destroyed.
    Ref<T> Lock() const {
        Ref<T> reference;
        if (counts_ && Shared::TryAddRef(counts_)) {
            reference.object_ = object_;
            reference.shared_ = shared_;
        }
        return reference;
    }
    /// Returns the object without taking a reference, or null when it is destroyed. Only for the thread that owns the object.
    T* Peek() const { return counts_ && counts_->strong.load(std::memory_order_relaxed) > 0 ? object_ : nullptr; }
    Ref<T> operator->() const { return Lock(); }
    bool operator==(const WeakRef& other) const { return counts_ == other.counts_; }

private:
    T* object_ = nullptr;
    Shared* shared_ = nullptr;
    Shared::Counts* counts_ = nullptr;
};

/// Casts to another type that the object may implement. Returns an empty reference when it doesn't.
template <class T, class U> Ref<T> As(const Ref<U>& reference) { return Ref<T>(dynamic_cast<T*>(reference.Get())); }

}

/// Hashes the object's address, to match `Ref`'s equality.
template <class T> struct std::hash<game::Ref<T>> {
    std::size_t operator()(const game::Ref<T>& reference) const { return std::hash<T*>()(reference.Get()); }
};
