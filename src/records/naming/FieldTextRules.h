#pragma once
#include "api/IFieldTextRules.h"
#include "core/ServiceContainer.h"

namespace game {

/// Provides default names, numbered for tanks and dive sites, and the maximum name lengths.
class FieldTextRules final : public IFieldTextRules {
public:
    explicit FieldTextRules(ServiceContainer& context) : context_(context) {}
    Text DefaultText(RecordKind kind) const override;
    int MaxLength(RecordKind kind) const override;

private:
    /// Returns the player's count of this kind plus one.
    int NextNumber(RecordKind kind) const;
    ServiceContainer& context_;
};

}
