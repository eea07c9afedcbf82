#pragma once
#include "base/Bytes.h"
#include "settings/options/OptionEntry.h"
#include "settings/options/OptionKind.h"
#include <optional>

namespace game {

class IGameState;

using OptionEntries = std::vector<Ref<IOptionEntry>>;

/// Hands out the options for the screens, and stores their values.
class IOptionsService : public virtual Shared {
public:
    /// Returns null for a heading and for the spare kinds.
    virtual Ref<IOptionEntry> GetOption(OptionKind kind) const = 0;
    /// Returns the options shown in a game of this kind, or without one those shown while no game is running. The content's come first.
    virtual const OptionEntries& GetOptions(std::optional<GameKind> game) = 0;
    /// Called when a game has become the current one.
    virtual void ApplyToGame(IGameState& game) = 0;

    /// Resets the page when the bytes are empty, and also, with a report, when they can't be read. The other page is never touched.
    virtual void Load(const Bytes& bytes, OptionPage page) = 0;
    virtual Bytes Save(OptionPage page) const = 0;

    /// Returns the value of a switch, and false for any other option.
    bool IsOn(OptionKind kind) const {
        auto option = GetOption(kind);
        auto toggle = dynamic_cast<const BoolEntryBase*>(option.Get());
        return toggle && toggle->Current();
    }
};

}
