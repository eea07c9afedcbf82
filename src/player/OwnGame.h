#pragma once

namespace game {

/// Opens a window on the current tank of the player's own game, which is kept in the user's folders. Returns when the window is
/// closed and the game is saved.
void PlayOwnGame();

}
