#pragma once
#include "base/FunctionRef.h"

namespace game {

/// Runs `change`. If it throws, runs `undo` and rethrows.
/// `change` must take effect before anything in it can throw: store first, then notify.
void UndoOnError(FunctionRef<void()> change, FunctionRef<void()> undo);

/// Like UndoOnError, but also runs `undo` when `change` returns false.
void UndoOnFailure(FunctionRef<bool()> change, FunctionRef<void()> undo);

}
