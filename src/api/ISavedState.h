#pragma once
#include "base/Bytes.h"
#include <cstddef>
#include <cstdint>

namespace game {

/// The states that a saved game holds as plain bytes, in the order in which they are restored.
enum class SavedStateId : std::uint8_t {
    FieldRules,
    Identities,
    Options,
    Quotas,
    Upgrades,
    Counters,
    Countdowns,
    Journal,
    Steam,
    Ui,
    Preserved,   ///< never read, only written back
    GameService
};
inline constexpr std::size_t SavedStateCount = std::size_t(SavedStateId::GameService) + 1;

/// Something that keeps bytes of its own in a saved game. Bytes that nothing takes are saved again as they were loaded.
class ISavedState {
public:
    virtual Bytes ExportState() const = 0;
    /// Called whenever a game is installed. The bytes are empty for a new game.
    virtual void RestoreState(const Bytes& saved) = 0;

protected:
    ~ISavedState() = default;
};

/// A service joins the saved game by being registered under this interface too:
///
///     services.Register<IFieldTextRules, ISavedStateOf<SavedStateId::FieldRules>>(New<FieldTextRules>(services));
template <SavedStateId> class ISavedStateOf : public ISavedState {
protected:
    ~ISavedStateOf() = default;
};

}
