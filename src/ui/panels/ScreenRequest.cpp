#include "ui/panels/ScreenRequest.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "ui/panels/UiManager.h"

namespace game {

Text ScreenRequest::GetTitle() const {
    auto row = context.Resolve<UiManager>().FindRow(screen);
    return row && !row->titleKey.empty() ? LocalizedText::Create(row->titleKey, context) : PlainText::Empty();
}

}
