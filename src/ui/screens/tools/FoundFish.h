#pragma once
#include "modules/fish/FishSeed.h"
#include "ui/fields/IValueHost.h"
#include "ui/panels/HoverView.h"
#include "ui/views/ModePanel.h"

namespace game {

/// A numbered place for a fish that the diver finds: with the fish, empty, or closed.
class FoundFishView final : public HoverView {
public:
    static Ref<FoundFishView> AddTo(const Box& at, int index);
    explicit FoundFishView(int index) : index_(index) {}

    void Show(const FishSeed& fish);
    void ShowEmpty(bool isOpen);

private:
    void Keep();
    void SetPicture(const Ref<engine::Texture>& picture);

    const int index_;
    Ref<engine::Image> surface_;
    Ref<engine::Button> button_;
    Ref<engine::RawImage> picture_;
    Ref<TextLabel> number_;
};

/// What the diver has found and sees, and where the diver is. A click on a fish that was found puts it into the player's tank.
class FoundFishPanel final : public ModePanel {
public:
    static Ref<ModePanel> Build(const Box& at);

protected:
    void Follow() override;
    void Refresh() override;
    void Release() override;

private:
    /// A number, and what it means.
    struct Reading {
        Ref<IValueHost> host;
        Ref<engine::GameObject> row;
        Ref<TextLabel> caption, number;

        void Show(bool isShown) const;
    };

    void BuildPlaces(const Box& at);
    void BuildSighting(const Box& card);
    void FillPlaces();
    void ShowSighting();

    std::vector<Ref<FoundFishView>> places_;
    Ref<TextLabel> site_;
    Ref<TextLabel> species_;
    Ref<TextLabel> advice_;   ///< what to do next
    Reading size_, progress_;
};

}
