#include "core/texts/LocalizedText.h"
#include "ui/screens/tools/DiveMap.h"
#include "ui/screens/tools/Tools.h"
#include "ui/views/ModePanel.h"

namespace game {

/// The map of a site at which there is something to scan.
class DiveMapPanel final : public ModePanel {
public:
    static Ref<ModePanel> Build(const Box& at) {
        auto panel = at.Add<DiveMapPanel>();
        at.Label(TextLook::Heading)->Show(LocalizedText::Create("Dive.Map", panel->Context()));
        DiveMapView::AddTo(at.Row());
        return panel;
    }

protected:
    void Follow() override {}
};

Ref<ModePanel> Tools::BuildDiveMap(const Box& at) { return DiveMapPanel::Build(at); }

}
