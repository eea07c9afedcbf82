/*
 * Turns shader names into small numbers and back. Two tables, one for properties and one for
 * keywords, live as long as the process; constructing an id looks its name up or adds it, and
 * `Name` reads it back. Entries are never removed or changed, so a number keeps its meaning.
 */
#include "engine/assets/ShaderIds.h"
#include "base/Errors.h"
#include <deque>
#include <limits>
#include <mutex>
#include <unordered_map>

namespace engine {

namespace {

/// Numbers names in the order of their first use.
class NameTable {
public:
    explicit NameTable(std::size_t capacity) : capacity_(capacity) {}

    std::uint32_t IndexOf(std::string_view name) {
        std::lock_guard guard(mutex_);
        if (auto found = indices_.find(name); found != indices_.end()) return found->second;
        if (names_.size() == capacity_) throw game::InvalidOperationError("There are too many names to add " + std::string(name) + ".");
        auto index = std::uint32_t(names_.size());
        // The key has to view the string in the deque, since the caller's text may be gone after
        // the call.
        indices_.emplace(names_.emplace_back(name), index);
        return index;
    }
    const std::string& NameOf(std::uint32_t index) {
        std::lock_guard guard(mutex_);
        // The reference outlives the lock because a stored name never moves or changes.
        return names_[index];
    }

private:
    const std::size_t capacity_;
    std::mutex mutex_;
    std::deque<std::string> names_;   ///< a deque never moves its elements, so the map's keys stay valid
    std::unordered_map<std::string_view, std::uint32_t> indices_;
};

NameTable& Properties() {
    static NameTable table(std::numeric_limits<std::uint32_t>::max());
    return table;
}

NameTable& Keywords() {
    static NameTable table(KeywordId::MaxCount);
    return table;
}

}

PropertyId::PropertyId(std::string_view name) : index_(Properties().IndexOf(name)) {}
const std::string& PropertyId::Name() const { return Properties().NameOf(index_); }

KeywordId::KeywordId(std::string_view name) : index_(Keywords().IndexOf(name)) {}
const std::string& KeywordId::Name() const { return Keywords().NameOf(index_); }

// The result follows the order of first use. A bit may only be set if its number was handed out,
// since `NameOf` doesn't check.
std::vector<KeywordId> KeywordId::AllIn(const KeywordSet& set) {
    std::vector<KeywordId> keywords;
    for (std::uint32_t index = 0; index < MaxCount; ++index)
        if (set[index]) keywords.emplace_back(Keywords().NameOf(index));
    return keywords;
}

}
