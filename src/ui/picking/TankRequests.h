#pragma once
#include "tank/setup/TankConfig.h"
#include "ui/picking/PickerRequest.h"

namespace game {

/// The lists of tanks among which the player chooses. The numbers are fixed.
enum class TankTab : std::uint8_t { Own, ReadyMade, Workshop };

/// Lets the player choose the tank to look at, and copy, remove or share it.
struct TankChooserRequest final : PickerRequest<ITank> {
    const WeakRef<IGameState> game;
    /// Called when the player wants to close the screen, which then stays open: at the start of a game there is nothing to go back to.
    /// Empty: the screen just closes.
    std::function<void()> leave;

    TankChooserRequest(IGameState& game, AnswerFunction chosen, std::function<void()> dismissed = {});

    /// Returns whether this kind of game has such tanks, those from the Workshop only with Steam. False once the game is over.
    bool Has(TankTab tab) const;
    std::vector<Ref<ITank>> ListTanks(TankTab tab) const;
};

/// Lets the player name a new tank, and choose its water, size and room.
struct TankSizeRequest final : ScreenRequest {
    const WeakRef<IGameState> game;
    const TankConfig config;   ///< what it starts from
    /// Buys the tank. Returns false after telling why that failed; the player can go on then.
    std::function<bool(const Ref<ITank>& tank)> buy;
    /// Gets the tank once the screen has closed. May be empty.
    std::function<void(const Ref<ITank>& tank)> created;

    TankSizeRequest(IGameState& game, TankConfig config, std::function<void()> dismissed = {});
};

}
