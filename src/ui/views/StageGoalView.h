#pragma once
#include "state/stages/Stage.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

class DiveStage;
class TankStage;

/// One of the things that a stage asks for: a sign on the picture, or a small picture below it.
class StagePartView final : public HoverView {
public:
    Ref<engine::Image> surface;
    Ref<engine::RawImage> picture;   ///< missing on a sign
};

/// What a stage asks for, in a sentence and a picture, and how far the player has come:
///
///     goal = StageGoalView::AddTo(panel, {.width = 320});
///     goal->Show(*stage);   // again after each change
class StageGoalView final : public ContextBehaviour {
public:
    struct Layout {
        float width;                ///< of the picture
        bool picturesSite = true;   ///< whether a dive shows its site; while diving the player sees that anyway
    };

    // Parts of the prefab
    Ref<TextLabel> sentence;
    Ref<engine::RawImage> picture;
    Ref<TextLabel> progress;

    static Ref<StageGoalView> AddTo(const Box& at, const Layout& layout);
    explicit StageGoalView(const Layout& layout) : layout_(layout) {}

    void Show(Stage& stage);

private:
    void ShowTank(TankStage& stage);
    void ShowSpecies(DiveStage& stage);
    void ShowScans(DiveStage& stage);
    void ShowPicture(const Ref<engine::Texture>& texture);
    /// Both return the part with that index, which is made when it is first needed.
    StagePartView& SignAt(std::size_t index);
    StagePartView& TileAt(std::size_t index);

    Layout layout_;
    Ref<engine::GameObject> tileRow_;
    std::vector<Ref<StagePartView>> signs_, tiles_;
};

}
