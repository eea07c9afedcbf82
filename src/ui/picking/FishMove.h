#pragma once
#include "ui/dialogs/Dialogs.h"

namespace game {

class Fish;
class ITank;

/// Lets the player choose another tank, and moves the fish there. `done` is called if it has moved.
/// A closed picker, or one without a choice, does nothing.
void MoveFish(Dialogs& dialogs, const DialogOptions& options, const Ref<ITank>& home, const Ref<Fish>& fish, const Action& done = {});

}
