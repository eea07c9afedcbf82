/*
 * Converts an entry of a supply between its saved form, which names the item by identity, and the
 * live object, which holds a link into the catalogue.
 */
#include "modules/supplies/ReferenceAmount.h"
#include "base/EnumName.h"
#include "records/catalogue/ModuleLinks.h"
#include "text/keys/DeviceKeys.h"
#include <sstream>

namespace game {

std::string_view SupplyItemData::NameKeyOf(SupplyItemKind kind) {
    return kind == SupplyItemKind::PlainSupplyItem ? DeviceKeys::SupplyItem : "";
}

// An identity that the catalogue doesn't know gives null, so the caller has to check before it
// adds the entry.
Ref<ReferenceAmount> ReferenceAmount::FromStored(ServiceContainer& context, const StoredReferenceAmount& stored) {
    auto reference = context.Resolve<ModuleLinks>().Find<SupplyItemData>(stored.reference);
    return reference ? New<ReferenceAmount>(reference, stored.amount) : nullptr;
}

StoredReferenceAmount ReferenceAmount::ToStored() const {
    StoredReferenceAmount stored;
    stored.reference = reference_->GetIdentity();
    stored.amount = amount_;
    return stored;
}

// GetKind goes through the link to the catalogue entry itself, whereas ToStored needs only the
// link's identity.
std::string ReferenceAmount::Describe() const {
    std::ostringstream text;
    text << "Amount " << amount_ << " of " << EnumName(GetKind());
    return text.str();
}

}
