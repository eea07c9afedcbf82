#pragma once
#include "base/Ref.h"
#include <cstdint>
#include <vector>

namespace game {

class VideoDescription;

/// What a help video explains. The numbers are fixed.
enum class ClipKind : std::uint8_t { Editing, Ground, Fish, Decorations, Dressing };

/// One help video.
class VideoClipEntry : public virtual Shared {
public:
    virtual ClipKind Kind() const = 0;
    /// Returns null for an unknown kind.
    virtual const VideoDescription* GetInfo() = 0;
};

/// The help videos. A game without any doesn't register this service.
class IVideoClipService : public virtual Shared {
public:
    virtual Ref<VideoClipEntry> CreateEntry(ClipKind kind) = 0;
    /// Returns the videos that the help lists, in its order.
    virtual std::vector<Ref<VideoClipEntry>> GetEntries() = 0;
};

}
