#pragma once
#include "core/ObservableValue.h"
#include "records/NamedRecord.h"
#include "records/RecordCodes.h"
#include "records/Undo.h"
#include "records/money/Exchange.h"

namespace game {

/// A record with a fixed number of parts, each of which can be exchanged for money, such as a ground with its two materials.
/// M::Part is the type of the parts; it provides GetIdentity, Price and RefundValue.
template <class M> class ArrayRecord : public NamedRecord<M> {
public:
    using Part = Ref<typename M::Part>;

    /// Throws ArgumentError if `parts` is empty. `choice` and `restored` are passed to NamedRecord.
    ArrayRecord(const Ref<IGameState>& owner, std::vector<Part> parts, int choice = 0, const TypedValue& restored = {})
        : NamedRecord<M>(owner, choice, restored), parts_(std::move(parts)) {
        if (parts_.Value().empty()) throw ArgumentError("A record needs at least one part.");
    }
    IObservableProperty<std::vector<Part>>& Items() { return parts_; }
    const std::vector<Part>& GetItems() const { return parts_.Value(); }
    std::vector<TypedValue> GetIdentities() const {
        std::vector<TypedValue> identities;
        for (auto& part : parts_.Value()) identities.push_back(part->GetIdentity());
        return identities;
    }

    void CollectIdentified(IdentifiedSet& found) override {
        if (!found.Add(this)) return;
        for (auto& part : parts_.Value()) part->CollectIdentified(found);
    }

    /// Exchanges a part; money moves, and the tally is notified, only on success.
    /// A listener's exception is reported and does not undo the exchange.
    RecordChangeCode Replace(std::size_t index, Part old, Part part) {
        using enum RecordChangeCode;
        if (!part) return NothingNew;
        if (old == part) return Same;
        if (index >= parts_.Value().size() || parts_.Value()[index] != old) return NotThere;
        auto replace = [&] {
            Put(index, part);
            OnItemReplaced(index, old, part);
        };
        auto replaceOrUndo = [&] { UndoOnError(replace, [&] { Put(index, old); }); };
        auto settle = [&] { return SettleExchange(*this, {*part, part->Price()}, {*old, old->RefundValue()}, replaceOrUndo); };
        auto result = Guarded(*this, Failed, settle);
        if (result == Done) ReportErrors(this->Context(), typeid(*this), [&] { parts_.NotifyChanged(); });
        return result;
    }

protected:
    /// Applies the exchange to the record, before the listeners are notified. An exception undoes the exchange.
    virtual void OnItemReplaced(std::size_t index, const Part& old, const Part& part) = 0;

private:
    void Put(std::size_t index, const Part& part) {
        auto parts = parts_.Value();
        parts[index] = part;
        parts_.Store(std::move(parts));
    }
    ObservableValue<std::vector<Part>> parts_;
};

}
