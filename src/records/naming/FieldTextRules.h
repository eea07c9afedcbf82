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
    /// Returns the player's count of this kind plus one. Dive sites are not counted in a game that forbids keeping them.
    int NextNumber(RecordKind kind) const;
    ServiceContainer& context_;
};

}
