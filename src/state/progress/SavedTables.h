#pragma once
#include "api/ISavedState.h"
#include "state/progress/ProgressTable.h"

namespace game {

/// Keeps tables, one after the other, in one state of a saved game.
class SavedTables final : public ISavedState {
public:
    SavedTables(ServiceContainer& context, std::vector<ProgressTable*> tables) : context_(context), tables_(std::move(tables)) {}

    Bytes ExportState() const override;
    /// A table that wasn't saved is reset. Damaged bytes are reported, and their table and those after it are reset.
    void RestoreState(const Bytes& saved) override;

private:
    ServiceContainer& context_;
    std::vector<ProgressTable*> tables_;
};

}
