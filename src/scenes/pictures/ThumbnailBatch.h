#pragma once
#include "engine/scene/Coroutine.h"
#include <functional>

namespace game {

/// Makes sure that each item of a list has its thumbnail, and spreads the drawing over frames.
class ThumbnailBatch final : public virtual Shared {
public:
    /// Returns whether the thumbnail of the item with that index had to be drawn: see `ContentPictures::EnsureDesignThumbnail`.
    /// If it throws, the item is skipped.
    using Ensure = std::function<bool(int index)>;

    static constexpr int DrawnInFrame = 5;

    ThumbnailBatch(int total, Ensure ensure) : total_(total), ensure_(std::move(ensure)) {}

    /// Runs the batch on the render manager. Calling it again does nothing.
    void Start();
    /// From 0 to 1; 1 for an empty list.
    float GetProgress() const { return total_ > 0 ? float(handled_) / float(total_) : 1; }
    bool IsComplete() const { return handled_ >= total_; }

private:
    engine::Wait Step();

    const int total_;
    const Ensure ensure_;
    int handled_ = 0;
    bool isStarted_ = false;
};

}
