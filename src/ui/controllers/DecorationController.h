#pragma once
#include "modules/decorations/Decoration.h"
#include "ui/controllers/CatalogueController.h"

namespace game {

class DecorationController final : public CatalogueController<Decoration> {
public:
    using CatalogueController::CatalogueController;

    /// Opens the choice of a coating.
    void ChooseCoating(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Decoration>& decoration);
    /// Runs the decoration's own action, such as trimming a plant, which changes its size.
    PricedCode RunAction(const DialogOptions& options, const Ref<Decoration>& decoration);
    /// Adjusts the model by the player's input, from -1 to 1.
    AdjustStatus Adjust(const DialogOptions& options, const Ref<Decoration>& decoration, std::optional<float> step);
};

}
