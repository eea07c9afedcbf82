/*
 * Declares the dialog that imports a picture: Build creates its widgets, and Refresh fills them
 * from the request.
 */
#pragma once
#include "ui/panels/ScreenPanel.h"
#include "ui/views/ImageFileView.h"

namespace game {

class ImageImportScreen final : public ScreenPanel<ImageImportRequest> {
public:
    Ref<TextLabel> titleLabel;
    Ref<engine::Button> closeButton;
    Ref<ImageFileView> pictureView;
    Ref<TextLabel> hintLabel;
    Ref<TextButton> chooseButton;
    Ref<TextButton> useButton;

    static void Build(engine::GameObject& object);
    void Refresh() override;

private:
    void ShowWhetherLoaded();
    void OnChoose();
    void OnUse();
    void OnClose() { RequestClose(); }

    /* True while the file dialog is open, to keep a second one from opening. */
    bool isChoosing_ = false;
};

}
