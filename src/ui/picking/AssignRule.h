#pragma once
#include "api/ITally.h"
#include "records/RecordTexts.h"
#include "records/catalogue/NameText.h"
#include "text/messages/RecordMessages.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/picking/RecordPicker.h"

namespace game {

/// What a place holds after a pick, or why it doesn't.
template <class T> struct Assigned {
    Ref<T> item;   ///< null if it was refused
    Text refusal;
};

/// How a place in a tank gets what the player picks for it. The rows stand in AssignRules.h; the picker is one of RecordPickers.h.
template <const auto& Picker, class T> struct AssignRule {
    using Place = typename std::remove_cvref_t<decltype(Picker)>::Place;
    using Listed = typename std::remove_cvref_t<decltype(Picker)>::Listed;
    using Picked = typename std::remove_cvref_t<decltype(Picker)>::Picked;
    using Change = Assigned<T> (*)(const Place& place, const Ref<Picked>& picked);
    using Next = std::function<void(const Place& place)>;

    Change replace = nullptr;   ///< exchanges what the place holds; null if it never holds anything
    Change add = nullptr;       ///< fills an empty place; null if there are none
    /// Returns what the player is told to get back for what the place holds, when asked whether to replace it.
    /// Nothing: it is replaced without a question.
    std::optional<Amount> (*refund)(const Place& place) = [](const Place&) { return std::optional<Amount>(); };
    /// What the tank must allow before something is added. Null: only its collection's own rule is asked.
    TankAvailability (ITankRules::*canAdd)() const = nullptr;
    void (*count)(ITally& tally, const T& item) = [](ITally&, const T&) {};
    bool renewsSame = false;   ///< whether picking what the place holds already replaces it by a new one

    /// Opens the picker, and puts the player's choice into the place. Tells why that was refused, if the options ask for it.
    /// `next` is called once the place holds the choice, also if it did before.
    void Run(Dialogs& dialogs, const DialogOptions& options, const Place& place, const Next& next = {}) const {
        OpenPicker(Picker, place, [this, caller = Caller{&dialogs, options, next}](const Place& found, const Ref<Picked>& picked) {
            OnPicked(caller, found, picked);
        });
    }

private:
    /// What `Run` was called with.
    struct Caller {
        Ref<Dialogs> dialogs;
        DialogOptions options;
        Next next;
    };

    void OnPicked(const Caller& caller, const Place& place, const Ref<Picked>& picked) const {
        if (!picked) return caller.dialogs->ShowOutcome(caller.options, LocalizedText::Create(CommonKeys::NothingChosen, place.Context()));
        const Ref<Listed> held = Picker.marked(place);
        if (IsSame(held, picked) && !renewsSame) return CallNext(caller, place);
        const auto amount = held ? refund(place) : std::nullopt;
        if (!amount) return Fill(caller, place, bool(held), picked);

        // the question may be answered much later
        const auto question = ReplaceQuestion(New<NameText<Listed>>(held), place.Context());
        caller.dialogs->ConfirmRemoval(caller.options, question, *amount, [this, caller, weak = WeakPlace(place), held, picked] {
            auto found = weak.Find();
            if (found && Picker.marked(*found) == held) Fill(caller, *found, true, picked);
        });
    }
    void Fill(const Caller& caller, const Place& place, bool isTaken, const Ref<Picked>& picked) const {
        auto result = isTaken ? replace(place, picked) : Add(place, picked);
        if (!result.item) return caller.dialogs->ShowOutcome(caller.options, result.refusal);
        count(place.Owner()->GetTally(), *result.item);
        CallNext(caller, place);
    }
    Assigned<T> Add(const Place& place, const Ref<Picked>& picked) const {
        if (canAdd && (place.tank->GetRules().*canAdd)() != TankAvailability::Available)
            return {{}, TextOf(RecordChangeCode::Refused, {}, place.Context())};
        return add(place, picked);
    }
    static void CallNext(const Caller& caller, const Place& place) {
        if (caller.next) caller.next(place);
    }
    static bool IsSame(const Ref<Listed>& held, const Ref<Picked>& picked) {
        if constexpr (std::same_as<Listed, Picked>) return held == picked;
        else return false;
    }
};

}
