#pragma once
#include "api/IFieldTextRules.h"
#include "core/ServiceContainer.h"

namespace game {

/// Numbers new tanks and dive sites, and knows how long names may be.
class FieldTextRules final : public IFieldTextRules {
public:
    explicit FieldTextRules(ServiceContainer& context) : context_(context) {}
    Text DefaultText(RecordKind kind) const override;
    int MaxLength(RecordKind kind) const override;

private:
    /// One more than there are of the kind.
    int NextNumber(RecordKind kind) const;
    ServiceContainer& context_;
};

}
