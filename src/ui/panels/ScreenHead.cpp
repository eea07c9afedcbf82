#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

Ref<ScreenHead> ScreenHead::AddTo(const Box& panel) {
    auto row = panel.Row({.spacing = Style::Medium});
    auto title = row.Label(TextLook::Title);
    auto middle = row.Row({.spacing = Style::Medium, .extent = {.grow = 1}});
    auto head = row.Add<ScreenHead>(middle);
    head->title = title;
    head->closeButton = row.IconAction(Icon::Close);
    head->closeButton->onClick.Add(Bind<&ScreenHead::OnClose>(head.Get()));
    return head;
}

void ScreenHead::Show(const ScreenRequest& request) {
    title->Show(request.GetTitle());
    title->GetGameObject().SetActive(!title->GetText().empty());
    closeButton->GetGameObject().SetActive(request.options.isClosable);
}

void ScreenHead::OnClose() { GetGameObject().GetComponentInParent<ScreenView>()->RequestClose(); }

}
