#pragma once
#include "modules/dives/DiveSiteRef.h"
#include "ui/fields/NameFieldEditor.h"
#include "ui/lists/ListAdapter.h"
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/picking/GamePickerRequest.h"

namespace game {

/// The waters among which the player chooses a new dive site, and its name.
class NewDiveSiteScreen final : public ScreenPanel<GamePickerRequest<DiveSiteLink, DiveSiteRef>> {
public:
    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<ListAdapter<Ref<DiveSiteLink>>> waters;
    Ref<NameFieldEditor> name;
    Ref<TextButton> confirmButton;

    static void Build(engine::GameObject& object);

    void Refresh() override;

private:
    /// The name stays when the player tries another water.
    void Choose(const Ref<DiveSiteLink>& water);
    void OnConfirm();

    Ref<DiveSiteRef> site_;
};

}
