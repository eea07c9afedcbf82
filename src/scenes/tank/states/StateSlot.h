#pragma once
#include "base/Bytes.h"
#include "base/FunctionRef.h"

namespace game {

class DataReader;
class DataWriter;
class ServiceContainer;
class TypedValue;

/// No state of a tank, or of one of its records, is longer.
inline constexpr std::int32_t MaxSceneStateLength = 8 << 20;

Bytes WriteState(ServiceContainer& context, FunctionRef<void(DataWriter&)> write);
/// Returns false, and logs a warning that names the owner, if `read` finds the bytes damaged or leaves some unread.
bool TryReadState(ServiceContainer& context, const Bytes& bytes, const TypedValue& owner, FunctionRef<void(DataReader&)> read);

/// Holds the state of a record's service. A state that can't be read is replaced by the default one, but is exported as it came for
/// as long as that stays unchanged: a newer game may still read it.
template <class State> class StateSlot {
public:
    State value;

    Bytes Export(ServiceContainer& context) const {
        if (!unread_.empty() && value == State()) return unread_;
        return WriteState(context, [&](DataWriter& writer) { value.Write(writer); });
    }

    /// No bytes give the default state. Returns false if the bytes can't be read.
    bool Restore(ServiceContainer& context, const Bytes& bytes, const TypedValue& owner) {
        State read;
        const bool isSound = bytes.empty() || TryReadState(context, bytes, owner, [&](DataReader& reader) { read = State::Read(reader); });
        value = isSound ? std::move(read) : State();
        unread_ = isSound ? Bytes() : bytes;
        return isSound;
    }

private:
    Bytes unread_;
};

}
