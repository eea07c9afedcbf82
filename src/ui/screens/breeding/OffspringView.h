#pragma once
#include "modules/fish/BredSpeciesLink.h"
#include "ui/fields/NameFieldEditor.h"
#include "ui/views/RecordPicture.h"
#include "water/VesselShape.h"

namespace game {

/// A breed as the pages of the workshop show it: its size and its water, its picture and its name.
class OffspringView final : public ContextBehaviour {
public:
    // Parts of the prefab
    Ref<TextLabel> heading;
    Ref<TextLabel> measures;
    Ref<TextLabel> hint;   ///< in place of the picture while there is no breed: what to do
    Ref<RecordPicture> picture;
    Ref<NameFieldEditor> name;
    Box actions;   ///< a row beside the name, for the buttons of the page

    static Ref<OffspringView> AddTo(const Box& at);
    explicit OffspringView(const Box& actions) : actions(actions) {}

    /// Null shows none. Keeps the breed, which its game would forget otherwise. It is drawn with the next frame, unless another one has
    /// taken its place by then.
    void Show(const Ref<BredSpeciesLink>& breed);
    void SetRenamable(bool isRenamable) { name->SetKind(isRenamable ? NameFieldKind::Breed : NameFieldKind::FixedBreed); }
    const Ref<BredSpeciesLink>& Breed() const { return breed_; }

    void Update() override;

private:
    /// The tank that the player is looking at, so that a length here is that of the lists there; a usual one while there is none.
    VesselShape Vessel() const;
    /// How long a young fish is in that tank, and in which water it lives.
    void ShowMeasures(const FishData& species);

    Ref<BredSpeciesLink> breed_;
    bool isDrawn_ = true;
};

}
