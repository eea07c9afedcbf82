#pragma once
#include "api/IGameState.h"
#include "state/progress/HelpEntry.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

/// Shows a tip, and another one whenever the time of its entry is over.
class TipLabel final : public ContextBehaviour {
public:
    Ref<TextLabel> label;

    /// Shows the entry's tips of this game from the next frame on.
    void Show(const Ref<IGameState>& game, const TipEntry& entry);
    void Update() override;

private:
    WeakRef<IGameState> game_;
    TipEntry entry_{};
    std::optional<double> shownAt_;   ///< in seconds of engine time; empty: not yet
};

/// A help video with its preview. A click plays it.
class VideoTile final : public HoverView {
public:
    static Ref<VideoTile> AddTo(const Box& at, const Ref<VideoClipEntry>& clip);
    explicit VideoTile(const Ref<VideoClipEntry>& clip) : clip_(clip) {}

    Ref<engine::RawImage> preview;

private:
    void OnClick();

    Ref<VideoClipEntry> clip_;
};

/// The first page of the help: a tile for each video, and the tips.
class GuidePage final : public ContextBehaviour {
public:
    static Ref<GuidePage> AddTo(const Box& at, const Ref<IGameState>& game, std::span<const HelpEntry> entries);

    std::vector<Ref<VideoTile>> videos;
    Ref<TipLabel> tip;   ///< missing without a tip among the entries

private:
    void AddTips(const Box& at, const Ref<IGameState>& game, const TipEntry& entry);
};

}
