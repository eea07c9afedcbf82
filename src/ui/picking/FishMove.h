#pragma once
#include "ui/dialogs/Dialogs.h"

namespace game {

class Fish;
class ITank;

/// Moves the fish with all that it owns. Returns why it has stayed, or null if it has moved.
Text TryMoveFish(const Ref<Fish>& fish, const ITank& home, const ITank& target);

/// Lets the player choose another tank, and moves the fish there. `done` is called if it has moved.
/// A closed picker, or one without a choice, does nothing.
void MoveFish(Dialogs& dialogs, const DialogOptions& options, const Ref<ITank>& home, const Ref<Fish>& fish, const Action& done = {});

}
