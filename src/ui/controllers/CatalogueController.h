#pragma once
#include "api/IUiService.h"
#include "base/Map.h"
#include "core/values/TypedValue.h"
#include "ui/controllers/RecordController.h"

namespace game {

template <class Record> struct SetupRequest;

/// A RecordController for what is bought from the catalogue: fish and decorations.
/// It remembers how the player has last bought an entry, so that the next one comes in the same size, and as the next variant.
template <class Record> class CatalogueController : public RecordController<Record>, public IRecordController<Record> {
public:
    using Seed = typename Record::Seed;
    using Link = typename Record::Link;
    using RecordController<Record>::RecordController;

    /// Buys one for the tank, as it was last bought. `context` is passed to the scene; it may be a PointerContext.
    void Buy(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Link>& entry, const Ref<Shared>& context = {});
    /// Buys exactly this, and remembers nothing.
    void BuyFromSeed(const DialogOptions& options, const Ref<ITank>& tank, const Seed& seed, const Ref<Shared>& context = {});
    /// Opens the screen in which the player sets up how many to buy, and in what size.
    void OpenSetup(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Link>& entry);
    /// Opens the same screen to change the size and the variant of one in the tank, perhaps with its needs shown first.
    void OpenChange(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Record>& record, bool startsWithNeeds = false);

    /// What `Buy` bought last, or what was passed to `Remember`. May be null.
    IObservableProperty<Ref<Record>>& LastAdded() { return lastAdded_; }
    /// Returns null for an entry that was not bought yet. The value is valid until the next purchase.
    const Seed* FindSeed(const TypedValue& entry) const { return seeds_.TryGetValue(entry); }
    void RememberSeed(const Seed& seed) { seeds_.Set(seed.link->GetIdentity(), seed); }
    void ForgetSeed(const TypedValue& entry) { seeds_.Remove(entry); }
    /// The record may be null.
    void Remember(const Ref<Record>& record);

    bool HasNextChoice(const Record& record, StepMode mode) const override;
    bool HasPreviousChoice(const Record& record, StepMode mode) const override;
    /// Switches the record to another variant of its entry.
    ActionStatus StepChoice(const DialogOptions& options, const Ref<Record>& record, ListDirection direction);

    /// Raised when there may be other things to buy: in another game, or after the player's collection has changed.
    Event<>& OffersChanged() { return offersChanged_; }
    /// Raises the event in a later pass of the scheduler.
    void AnnounceOffers();
    void OnGameChanged() override;

protected:
    /// Returns a copy with the same look that is in no tank, for the player to try changes on.
    static Ref<Record> MakeCandidate(const ITank& tank, const Record& record);
    /// Selects the record again, so that panels and tools follow its new form.
    void Reselect(const ITank& tank, const Ref<Record>& record);
    /// Returns whether it was bought, and shows the player why not.
    bool BuyRecord(const DialogOptions& options, const ITank& tank, const Ref<Record>& record, const Ref<Shared>& context);

    ObservableValue<Ref<Record>> lastAdded_;

private:
    /// Returns a new record, in a size for which the tank has room.
    static Ref<Record> CreateFitting(const ITank& tank, const Seed& seed);
    void RememberPurchase(const Ref<Record>& record, const Ref<Link>& entry);
    // What follows the screen
    /// Returns false if not even the first was bought.
    bool BuyCandidate(const DialogOptions& options, const SetupRequest<Record>& request, const Ref<Link>& entry, int count);
    void ApplyCandidate(const DialogOptions& options, const SetupRequest<Record>& request, const Ref<Record>& record);

    Map<TypedValue, Seed> seeds_;
    Event<> offersChanged_;
};

}
