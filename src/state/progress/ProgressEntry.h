#pragma once
#include "base/Bytes.h"
#include "core/values/Timestamp.h"
#include <cstdint>

namespace game {

class DataReader;
class DataWriter;
class IGameState;
class ServiceContainer;

/// A counter, countdown, quota or reward: it belongs to one game, follows that game's ticks and is saved with it. Main thread only.
class ProgressEntry {
public:
    ProgressEntry(const ProgressEntry&) = delete;
    ProgressEntry& operator=(const ProgressEntry&) = delete;
    virtual ~ProgressEntry() = default;

    ServiceContainer& Context() const;
    /// Unique within the entry's table.
    std::uint8_t Key() const { return key_; }

    /// Returns true from Start to Stop.
    bool IsRunning() const { return isRunning_; }
    void Start();
    void Stop() { isRunning_ = false; }
    /// Brings the entry up to date with the game's clock and count.
    virtual void Refresh() = 0;

    Bytes Save() const;
    /// Returns false, and changes nothing, for the bytes of another entry or of a newer version. Throws for damaged bytes.
    bool Load(const Bytes& saved);

protected:
    ProgressEntry(IGameState& game, std::uint8_t key) : game_(game), key_(key) {}
    IGameState& Game() const { return game_; }
    Timestamp Now() const;

    /// Runs at every Start, before the refresh.
    virtual void OnStart() {}
    /// The header is a version 0 and the key. ReadHeader returns whether the bytes are this entry's.
    virtual void WriteHeader(DataWriter& writer) const;
    virtual bool ReadHeader(DataReader& reader) const;
    /// What follows the header. Read returns false for a newer version.
    virtual void Write(DataWriter& writer) const = 0;
    virtual bool Read(DataReader& reader) = 0;

    /// The only version so far, of the header and of every entry's own fields.
    static constexpr std::uint8_t StoredVersion = 0;

private:
    IGameState& game_;
    std::uint8_t key_;
    bool isRunning_ = false;
};

}
