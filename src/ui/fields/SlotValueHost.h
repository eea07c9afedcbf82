/*
 * Hosts a value of whatever coating is in a carrier's slot, so that an editor can stay while the
 * coating is swapped. The first handler makes it subscribe to the slot and to the coating's value,
 * and the last one to leave ends both. Either source raises the host's own event, to which the
 * handlers are attached.
 */
#pragma once
#include "tank/ITank.h"
#include "ui/fields/ValueRows.h"

namespace game {

/// The value of a carrier's coating. It follows the carrier when that gets another coating, or none.
template <class Coating, class Carrier> class SlotValueHost final : public ValueHost<Coating, Carrier, ITank> {
    using Base = ValueHost<Coating, Carrier, ITank>;

public:
    SlotValueHost(ServiceContainer& context, const ValueRow<Coating, Carrier, ITank>& row, const Ref<Carrier>& carrier,
                  const Ref<ITank>& tank)
        : Base(context, row, carrier->CoatingSlot().CurrentRecord(), carrier, tank), carrier_(carrier), tank_(tank) {}

    void Subscribe(const Handler<>& handler) override {
        // Asked before the handler is added, as afterwards the first one couldn't be told from
        // later ones.
        if (!changed_.HasHandlers()) Follow();
        changed_.Add(handler);
    }
    void Unsubscribe(const Handler<>& handler) override {
        if (!changed_.Remove(handler) || changed_.HasHandlers()) return;
        Base::Unsubscribe(Bind<&SlotValueHost::OnValueChanged>(this));
        if (auto carrier = carrier_.Lock()) carrier->CoatingSlot().Current().Unsubscribe(Bind<&SlotValueHost::OnCoatingChanged>(this));
    }

private:
    void Follow() {
        auto carrier = carrier_.Lock();
        if (!carrier) return;
        carrier->CoatingSlot().Current().Subscribe(Bind<&SlotValueHost::OnCoatingChanged>(this));
        TakeCoating(carrier);
    }
    void TakeCoating(const Ref<Carrier>& carrier) {
        // The owners come first, because the base subscribes to the value of the present ones. The
        // call below needs Base::, since the override would attach the host to its own event.
        this->SetOwners(carrier->CoatingSlot().CurrentRecord(), carrier, tank_);
        Base::Subscribe(Bind<&SlotValueHost::OnValueChanged>(this));
    }
    void OnCoatingChanged() {
        // Must precede TakeCoating, while the base still has the former coating as its owner.
        Base::Unsubscribe(Bind<&SlotValueHost::OnValueChanged>(this));   // of the former coating
        if (auto carrier = carrier_.Lock()) TakeCoating(carrier);
        // Raised even when the carrier is gone, so that the handlers can read the value again.
        changed_.Raise();
    }
    void OnValueChanged() { changed_.Raise(); }

    WeakRef<Carrier> carrier_;
    WeakRef<ITank> tank_;
    Event<> changed_;
};

template <std::size_t Count, class Coating, class Carrier>
Ref<IValueHost> SlotHostFrom(const EditedValueRow<Coating, Carrier, ITank> (&rows)[Count], EditedValue value, ServiceContainer& context,
                             const Ref<Carrier>& carrier, const Ref<ITank>& tank) {
    auto& row = FindValueRow(rows, value);
    if (!carrier || !tank) return {};
    return New<SlotValueHost<Coating, Carrier>>(context, row, carrier, tank);
}

}
