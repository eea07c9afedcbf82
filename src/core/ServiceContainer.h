#pragma once
#include "base/Ref.h"
#include "base/TypeName.h"
#include <utility>
#include <vector>

namespace game {

/// The program's services by interface. Outlives whatever it is handed to, so everybody keeps a plain reference.
class ServiceContainer {
public:
    ServiceContainer() = default;
    ServiceContainer(const ServiceContainer&) = delete;
    ServiceContainer& operator=(const ServiceContainer&) = delete;
    ~ServiceContainer() {
        while (!order_.empty()) {
            auto last = std::exchange(slots_[order_.back()], {});
            order_.pop_back();
        }
    }

    /// One service under each interface that it is asked for; an earlier one under the same interface is replaced.
    template <class... I, class S> void Register(const Ref<S>& service) {
        static_assert(sizeof...(I) > 0, "Name the interfaces under which the service is found.");
        (Put(Number<I>, service, static_cast<I*>(service.Get())), ...);
    }
    /// Null when nobody registered it.
    template <class I> I* Find() const { return Number<I> < slots_.size() ? static_cast<I*>(slots_[Number<I>].view) : nullptr; }
    /// Throws when nobody registered it.
    template <class I> I& Resolve() const {
        if (auto service = Find<I>()) return *service;
        throw NullReferenceError("No service is registered for " + TypeName<I>() + ".");
    }

private:
    struct Slot {
        Ref<Shared> service;
        void* view = nullptr;
    };
    static inline std::size_t next_ = 0;
    template <class I> static inline const std::size_t Number = next_++;
    void Put(std::size_t at, Ref<Shared> service, void* view) {
        if (at >= slots_.size()) slots_.resize(at + 1);
        auto earlier = std::exchange(slots_[at], {std::move(service), view});   // goes last: its end may ask for services
        order_.push_back(at);
    }
    std::vector<Slot> slots_;
    std::vector<std::size_t> order_;   ///< services go in the reverse order of their registration
};

}
