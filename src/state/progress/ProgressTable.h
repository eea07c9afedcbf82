#pragma once
#include "state/progress/ProgressEntry.h"
#include <memory>
#include <vector>

namespace game {

/// The entries of one sort that a game has, in a fixed order. Each call goes to all of them; an exception ends it.
class ProgressTable {
public:
    using Entries = std::vector<std::unique_ptr<ProgressEntry>>;
    using EntryMaker = Entries (*)(IGameState& game);

    ProgressTable(IGameState& game, EntryMaker makeEntries) : game_(game), makeEntries_(makeEntries), entries_(makeEntries(game)) {}

    void Start();
    void Stop();
    void Signal();
    /// Replaces the entries by new ones.
    void Reset();

    void Write(DataWriter& writer) const;
    /// Loads the entries that were saved. Returns false, having read only the version, if that is a newer one.
    /// What no entry takes counts as skipped. Throws for damaged bytes.
    bool Read(DataReader& reader);

protected:
    const Entries& GetEntries() const { return entries_; }
    ProgressEntry* Find(std::uint8_t key) const;

private:
    IGameState& game_;
    EntryMaker makeEntries_;
    Entries entries_;
    bool isRunning_ = false;
};

/// A table of `Entry`s. Pointers to them stay valid until Reset, which loading a game calls.
template <class Entry, class Kind> class ProgressTableOf : public ProgressTable {
public:
    explicit ProgressTableOf(IGameState& game) : ProgressTable(game, &Entry::MakeAll) {}

    /// Returns null for an unknown kind.
    Entry* Get(Kind kind) const { return static_cast<Entry*>(Find(std::uint8_t(kind))); }
    std::vector<Entry*> All() const {
        std::vector<Entry*> all;
        for (auto& entry : GetEntries()) all.push_back(static_cast<Entry*>(entry.get()));
        return all;
    }
};

}
