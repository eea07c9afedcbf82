#pragma once
#include "modules/fish/FishSeed.h"
#include "ui/fields/ValueEditor.h"
#include "ui/panels/HoverView.h"
#include "ui/views/ModePanel.h"

namespace game {

/// A numbered place for a fish that the diver finds: with the fish, empty, or closed.
class FoundFishView final : public HoverView {
public:
    static Ref<FoundFishView> AddTo(const Box& at, int number);

    void Show(const FishSeed& fish);
    void ShowEmpty(bool isOpen);

private:
    void SetPicture(const Ref<engine::Texture>& picture);

    Ref<engine::Image> surface_;
    Ref<engine::RawImage> picture_;
    Ref<TextLabel> number_;
};

/// What the diver has found and sees, and where the diver is.
class FoundFishPanel final : public ModePanel {
public:
    static Ref<ModePanel> Build(const Box& at);

protected:
    void Follow() override;
    void Refresh() override;
    void Release() override;

private:
    void BuildPlaces(const Box& at);
    void BuildSighting(const Box& card);
    void BuildMap(const Box& at);
    void FillPlaces();
    void ShowSighting();

    std::vector<Ref<FoundFishView>> places_;
    Ref<TextLabel> site_;
    Ref<engine::RectTransform> diver_;   ///< its anchors are the diver's place on the map
    Ref<TextLabel> species_;
    Ref<engine::GameObject> sizeRow_;
    Ref<TextLabel> sizeCaption_, size_;
    Ref<IValueHost> sizeHost_;
    Ref<ValueEditor> progress_;
};

}
