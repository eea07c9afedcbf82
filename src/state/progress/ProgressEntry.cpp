#include "state/progress/ProgressEntry.h"
#include "api/IGameState.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "state/time/GameClock.h"

namespace game {

ServiceContainer& ProgressEntry::Context() const { return game_.Context(); }

Timestamp ProgressEntry::Now() const { return game_.GetClock().Now(); }

void ProgressEntry::Start() {
    isRunning_ = true;
    OnStart();
    Refresh();
}

Bytes ProgressEntry::Save() const {
    DataWriter writer(Context());
    WriteHeader(writer);
    Write(writer);
    return writer.Finish();
}

bool ProgressEntry::Load(const Bytes& saved) {
    DataReader reader(Context(), saved);
    if (!ReadHeader(reader) || !Read(reader)) return false;
    if (isRunning_) Start();   // the bytes may be those of an entry that never ran
    else Refresh();
    return true;
}

void ProgressEntry::WriteHeader(DataWriter& writer) const { writer.Fields(StoredVersion, key_); }

bool ProgressEntry::ReadHeader(DataReader& reader) const {
    reader.ReadByte();
    return reader.ReadByte() == key_;
}

}
