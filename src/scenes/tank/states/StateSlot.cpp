/*
 * Runs a state's write or read function over a byte buffer, and turns a DataFormatException into a
 * warning and a false result.
 */
#include "scenes/tank/states/StateSlot.h"
#include "engine/system/Debug.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

Bytes WriteState(ServiceContainer& context, FunctionRef<void(DataWriter&)> write) {
    DataWriter writer(context);
    write(writer);
    return writer.Finish();
}

bool TryReadState(ServiceContainer& context, const Bytes& bytes, const TypedValue& owner, FunctionRef<void(DataReader&)> read) {
    try {
        DataReader reader(context, bytes);
        read(reader);
        // This can fail after `read` has already filled its target, so the caller must discard
        // that target on false.
        reader.CheckAtEnd();
        return true;
    } catch (const DataFormatException& error) {
        engine::Debug::LogWarning("The saved state of " + owner.GetText() + " can't be read: " + error.what());
        return false;
    }
}

}
