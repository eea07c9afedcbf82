#pragma once
#include "core/ObservableValue.h"
#include "records/NamedRecord.h"
#include "records/RecordCodes.h"

namespace game {

/// A record that consists of a fixed number of things, like a ground of its two materials, each of which can be exchanged for money.
/// M::Part says what the things are: they know their identity, what they cost and what comes back for them.
template <class M> class ArrayRecord : public NamedRecord<M> {
public:
    using Part = Ref<typename M::Part>;

    /// There is no record of nothing. Choice and identity are those of NamedRecord.
    ArrayRecord(const Ref<IGameState>& owner, std::vector<Part> parts, int choice = 0, const TypedValue& restored = {})
        : NamedRecord<M>(owner, choice, restored), parts_(std::move(parts)) {
        if (parts_.Value().empty()) throw ArgumentError("A record was made of no parts.");
    }
    IObservableProperty<std::vector<Part>>& Items() { return parts_; }
    std::vector<TypedValue> GetIdentities() const {
        std::vector<TypedValue> identities;
        for (auto& part : parts_.Value()) identities.push_back(part->GetIdentity());
        return identities;
    }

    void CollectIdentified(IdentifiedSet& found) override {
        if (!found.Add(this)) return;
        for (auto& part : parts_.Value()) part->CollectIdentified(found);
    }

    /// Puts one part into the place of another. The money for both moves only with them; an error of those who watch is only reported.
    RecordChangeCode Replace(std::size_t index, Part old, Part part) {
        using enum RecordChangeCode;
        if (!part) return NothingNew;
        if (old == part) return Same;
        if (index >= parts_.Value().size() || parts_.Value()[index] != old) return NotThere;
        auto answer = Guarded(*this, Failed, [&] {
            return SettleFor(*this->Owner(), part->Price(), old->RefundValue(), PaidCodesOf<RecordChangeCode>, [&] {
                return Provisionally(
                    PaidCodesOf<RecordChangeCode>, [&] { Put(index, part); }, [&] { Put(index, old); },
                    [&] { OnItemReplaced(index, old, part); });
            });
        });
        if (answer == Done) ReportErrors(this->Context(), typeid(*this), [&] { parts_.NotifyChanged(); });
        return answer;
    }

protected:
    /// What the exchange means for the record; those who watch are told afterwards. An error undoes it.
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
