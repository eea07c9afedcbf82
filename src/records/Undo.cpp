/*
 * Pairs a change with its undo, for exceptions and for a false result.
 */
#include "records/Undo.h"

namespace game {

void UndoOnError(FunctionRef<void()> change, FunctionRef<void()> undo) {
    try {
        change();
    } catch (...) {
        undo();
        throw;
    }
}

void UndoOnFailure(FunctionRef<bool()> change, FunctionRef<void()> undo) {
    bool succeeded = false;
    UndoOnError([&] { succeeded = change(); }, undo);
    // After an exception this line isn't reached, so undo runs only once.
    if (!succeeded) undo();
}

}
