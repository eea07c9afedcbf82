#pragma once
#include "api/IGameState.h"
#include "api/IVideoClipService.h"
#include "state/progress/Milestone.h"
#include <variant>

namespace game {

enum class TipMode : std::int32_t { Random, InOrder };

struct ObjectEntry {
    Ref<Shared> value;
};
struct VideoEntry {
    Ref<VideoClipEntry> clip;
};
/// The panel that shows one tip after another.
struct TipEntry {
    TipMode mode;
    float interval;   ///< in seconds
};
struct GroupEntry {
    MilestoneGroupKind group;
};
struct PairEntry {
    std::int32_t first, second;
};
struct OtherEntry {
    Ref<Shared> value;
};

/// In the order of HelpEntry::Content.
enum class HelpEntryKind : std::uint8_t { Object, Video, Tip, Group, Pair, Other };

/// One entry of a page of the help. It never changes.
class HelpEntry {
public:
    using Content = std::variant<ObjectEntry, VideoEntry, TipEntry, GroupEntry, PairEntry, OtherEntry>;

    HelpEntry(Content content, IGameState& game) : identity_(game.NewIdentity(IdentityKind::HelpEntry)), content_(std::move(content)) {}

    const TypedValue& GetIdentity() const { return identity_; }
    HelpEntryKind Kind() const { return HelpEntryKind(content_.index()); }
    /// Returns null for an entry of another kind.
    template <class Entry> const Entry* As() const { return std::get_if<Entry>(&content_); }

private:
    TypedValue identity_;
    Content content_;
};

}
