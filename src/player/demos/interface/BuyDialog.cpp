#include "player/demos/interface/BuyDialog.h"

namespace game {

using namespace engine;

Ref<BuyDialog> BuyDialog::Open(Transform& canvas, const std::string& fish, const std::string& price) {
    auto object = New<GameObject>("BuyDialog", &canvas);
    auto dialog = object->AddComponent<BuyDialog>();
    auto panel = DialogPanel(*object, {.width = 600});
    auto head = panel.Row();
    head.Symbol(Icon::Heart, Style::Danger, 28);
    head.Label(TextLook::Title, "Buy " + fish + "?", {.grow = 1});
    panel.Paragraph(TextLook::Body, "It costs " + price + ", and lives in shoals of six or more. It will come into your tank at once.");
    auto buttons = panel.Row({.packing = 1});
    for (auto button : {buttons.Action("Leave it"), buttons.Action("Buy it", ButtonLook::Main)})
        button->onClick.Add(Bind<&BuyDialog::Close>(dialog.Get()));
    return dialog;
}

}
