#pragma once
#include "base/Ref.h"
#include "base/TypeName.h"
#include <utility>
#include <vector>

namespace game {

/// The program's services, by interface. It outlives its users, so they keep a plain reference.
class ServiceContainer {
public:
    ServiceContainer() = default;
    ServiceContainer(const ServiceContainer&) = delete;
    ServiceContainer& operator=(const ServiceContainer&) = delete;
    ~ServiceContainer() {
        while (!registrationOrder_.empty()) {
            auto last = std::exchange(slots_[registrationOrder_.back()], {});
            registrationOrder_.pop_back();
        }
    }

    /// Registers the service under each of the interfaces, replacing any earlier service for them.
    template <class... I, class S> void Register(const Ref<S>& service) {
        static_assert(sizeof...(I) > 0, "Name the interfaces under which the service is found.");
        (SetSlot(SlotIndex<I>, service, static_cast<I*>(service.Get())), ...);
    }
    /// Returns null when no service is registered for the interface.
    template <class I> I* Find() const { return SlotIndex<I> < slots_.size() ? static_cast<I*>(slots_[SlotIndex<I>].instance) : nullptr; }
    /// Throws NullReferenceError when no service is registered for the interface.
    template <class I> I& Resolve() const {
        if (auto service = Find<I>()) return *service;
        throw NullReferenceError("No service is registered for " + TypeName<I>() + ".");
    }

private:
    struct Slot {
        Ref<Shared> service;
        void* instance = nullptr;
    };
    static inline std::size_t nextSlotIndex_ = 0;
    template <class I> static inline const std::size_t SlotIndex = nextSlotIndex_++;
    void SetSlot(std::size_t index, Ref<Shared> service, void* instance) {
        if (index >= slots_.size()) slots_.resize(index + 1);
        // the replaced service is released last: its destructor may look up services
        auto replaced = std::exchange(slots_[index], {std::move(service), instance});
        registrationOrder_.push_back(index);
    }
    std::vector<Slot> slots_;
    std::vector<std::size_t> registrationOrder_;   ///< slot indices; services are released in reverse order of registration
};

}
