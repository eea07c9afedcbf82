#pragma once
#include "api/IFieldTextRules.h"
#include "api/ISavedState.h"
#include "core/ServiceContainer.h"

namespace game {

/// Provides default names, numbered for tanks and dive sites, and the maximum name lengths.
class FieldTextRules final : public IFieldTextRules, public ISavedStateOf<SavedStateId::FieldRules> {
public:
    explicit FieldTextRules(ServiceContainer& context) : context_(context) {}
    Text DefaultText(RecordKind kind) const override;
    int MaxLength(RecordKind kind) const override;

    /// The rules have no state: they save only the number of their format, and take any.
    Bytes ExportState() const override { return {0}; }
    void RestoreState(const Bytes&) override {}

private:
    Text NumberedText(RecordKind kind, int number) const;
    /// Returns the number after the highest that one of the player's tanks or dive sites has by default.
    int NextNumber(RecordKind kind) const;
    ServiceContainer& context_;
};

}
