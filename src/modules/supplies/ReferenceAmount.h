#pragma once
#include "persistence/streams/StoredObject.h"
#include "records/catalogue/CatalogueData.h"
#include "records/catalogue/ModuleLink.h"

namespace game {

class Supply;

/// The number is fixed, the name is stored.
enum class SupplyItemKind : std::int32_t { PlainSupplyItem };

/// The catalogue entry of something that a supply can hold.
struct SupplyItemData : CatalogueData {
    /// Returns the key of the kind's name, which also describes it; empty for an unknown kind.
    static std::string_view NameKeyOf(SupplyItemKind kind);

    SupplyItemKind kind = SupplyItemKind::PlainSupplyItem;
};

using SupplyItemLink = ModuleLink<SupplyItemData>;

/// The saved form of a ReferenceAmount.
struct StoredReferenceAmount : StoredObject<StoredReferenceAmount> {
    static constexpr FailureCode Failure = FailureCode::Supply;

    TypedValue reference = TypedValue::DefaultOf(IdentityKind::SupplyItem);
    double amount = 0;

    bool operator==(const StoredReferenceAmount&) const = default;
    static void Fields(auto& stream, auto& stored) { stream.Fields(stored.reference, Finite(stored.amount)); }
};

/// An entry of a supply: an amount of one item of the catalogue.
class ReferenceAmount final : public virtual Shared {
public:
    ReferenceAmount(Ref<SupplyItemLink> reference, double amount) : reference_(std::move(reference)), amount_(amount) {}
    /// Returns null if the item is unknown.
    static Ref<ReferenceAmount> FromStored(ServiceContainer& context, const StoredReferenceAmount& stored);
    StoredReferenceAmount ToStored() const;
    /// The copy is in no supply.
    Ref<ReferenceAmount> Clone() const { return New<ReferenceAmount>(reference_, amount_); }

    const Ref<SupplyItemLink>& GetReference() const { return reference_; }
    SupplyItemKind GetKind() const { return reference_->GetOrCreate()->kind; }
    double GetAmount() const { return amount_; }
    void SetAmount(double amount) { amount_ = amount; }

    /// Called by the supply's AttachedItems; null when the entry is taken out.
    void Attach(Supply* holder) { holder_ = holder; }
    Supply* Holder() const { return holder_; }

    /// Returns a text for the log.
    std::string Describe() const;

private:
    Ref<SupplyItemLink> reference_;
    double amount_;
    Supply* holder_ = nullptr;
};

}
