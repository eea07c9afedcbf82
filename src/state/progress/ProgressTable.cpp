#include "state/progress/ProgressTable.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "records/catalogue/SkipWatch.h"

namespace game {

/// Version 0 stored no entries.
static constexpr std::uint8_t TableVersion = 1;
static constexpr std::int32_t MaxEntryLength = 256;

void ProgressTable::Start() {
    isRunning_ = true;
    for (auto& entry : entries_) entry->Start();
}

void ProgressTable::Stop() {
    isRunning_ = false;
    for (auto& entry : entries_) entry->Stop();
}

void ProgressTable::Signal() {
    for (auto& entry : entries_) entry->Refresh();
}

void ProgressTable::Reset() {
    entries_ = makeEntries_(game_);
    if (isRunning_) Start();
}

ProgressEntry* ProgressTable::Find(std::uint8_t key) const {
    auto at = std::ranges::find(entries_, key, &ProgressEntry::Key);
    return at == entries_.end() ? nullptr : at->get();
}

void ProgressTable::Write(DataWriter& writer) const {
    writer.Fields(TableVersion, std::uint8_t(entries_.size()));
    for (auto& entry : entries_) {
        const auto saved = entry->Save();
        writer.Fields(Limited(saved, MaxEntryLength));
    }
}

bool ProgressTable::Read(DataReader& reader) {
    const auto version = reader.ReadByte();
    if (version > TableVersion) {
        SkipWatch::NoteSkip();
        return false;
    }
    for (int left = version == TableVersion ? reader.ReadByte() : 0; left > 0; --left) {
        const auto saved = reader.ReadBytes(MaxEntryLength);
        if (std::ranges::none_of(entries_, [&](auto& entry) { return entry->Load(saved); })) SkipWatch::NoteSkip();
    }
    return true;
}

}
