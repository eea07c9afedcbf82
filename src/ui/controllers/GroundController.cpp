/*
 * Checks and uses the ground tools, paints materials and reshapes the whole ground of the tank it
 * is given. Checks go through a GroundView made for the moment, changes through the ground's
 * service. Use and Reshape meet in UseAndCount, which checks the tool once more and counts only
 * what was done, while PaintMaterial does its own counting. Whether Reshape still has to ask is
 * kept in hasAsked_, which OnModeChanged resets.
 */
#include "ui/controllers/GroundController.h"
#include "text/keys/GroundKeys.h"
#include "ui/picking/AssignRules.h"
#include "ui/switches/UiModes.h"

namespace game {

/// How each tool is counted, in the order of GroundTool.
static constexpr void (ITally::*ToolEvents[])(const Ground*) = {
    &ITally::OnGroundReshaped,    &ITally::OnGroundRaised,         &ITally::OnGroundLowered,     &ITally::OnGroundSmoothed,
    &ITally::OnGroundExaggerated, &ITally::OnGroundCoatingPainted, &ITally::OnGroundCoatingWiped};

// These two tools have conditions beyond those of the ground: Check puts CheckCoating before the
// tool's own check, and Use wants coating data.
static bool NeedsCoating(GroundTool tool) { return tool == GroundTool::AddCoating || tool == GroundTool::RemoveCoating; }

GroundCheck GroundController::CheckCoating(const ITank* tank) const {
    auto ground = Current(tank);
    return ground ? GroundView(ground.Get()).CheckDefaultGroundCoating(*tank) : GroundCheck::NoGround;
}

GroundCheck GroundController::Check(const ITank* tank, GroundTool tool) const {
    if (NeedsCoating(tool)) {
        // If both checks would refuse, the caller gets the reason that concerns the coating.
        if (auto check = CheckCoating(tank); check != GroundCheck::Possible) return check;
    }
    auto ground = Current(tank);
    return ground ? GroundView(ground.Get()).CheckTool(tool, *tank) : GroundCheck::NoGround;
}

GroundCheck GroundController::CheckPaintMaterial(const ITank* tank, const GroundMaterialData& material) const {
    return GroundView(Current(tank).Get()).CheckPaintMaterial(material);
}

GroundStatus GroundController::Use(const DialogOptions& options, const Ref<ITank>& tank, GroundTool brush) {
    auto ground = Require(options, tank.Get());
    if (!ground) return GroundStatus::Blocked;
    // Comes before UseAndCount because the refusals from there are only returned. Here the player
    // is told why nothing happens.
    if (NeedsCoating(brush) && !ground->GetService().HasDefaultGroundCoatingData()) {
        ReportKey(options, GroundKeys::NoCoating);
        return GroundStatus::Blocked;
    }
    return UseAndCount(*tank, *ground, brush);
}

// Refuses with Blocked before the service is called, so a tool that fails Check changes nothing
// and isn't counted.
GroundStatus GroundController::UseAndCount(const ITank& tank, Ground& ground, GroundTool tool) {
    if (Check(&tank, tool) != GroundCheck::Possible) return GroundStatus::Blocked;
    auto status = ground.GetService().Use(tool);
    // The enum value is the index into the seven entries, so it must lie between 0 and 6. A new
    // tool needs its event at the matching position.
    if (status == GroundStatus::Done) (tank.Owner()->GetTally().*ToolEvents[std::size_t(tool)])(&ground);
    return status;
}

GroundStatus GroundController::PaintMaterial(const DialogOptions& options, const Ref<ITank>& tank, const GroundMaterialData& material) {
    auto ground = Require(options, tank.Get());
    if (!ground) return GroundStatus::Blocked;
    auto status = ground->GetService().PaintMaterial(material);
    if (status == GroundStatus::Done) tank->Owner()->GetTally().OnGroundMaterialPainted(ground.Get(), material);
    return status;
}

void GroundController::Reshape(const DialogOptions& options, const Ref<ITank>& tank) {
    // Refuses before the question is asked, so that the player doesn't confirm something that
    // can't start. The function below requires the ground again, as it may run much later.
    if (!Require(options, tank.Get())) return;
    auto reshape = [self = Ref(this), options, tank] {
        auto ground = self->Require(options, tank.Get());
        if (!ground) return;
        // Set only once the action runs: a player who declines is asked again next time. It is set
        // before the attempt, so a reshape that the ground refuses counts as asked too.
        self->hasAsked_ = true;
        auto status = self->UseAndCount(*tank, *ground, GroundTool::Reshape);
        // Use leaves the refusal to its caller, but here the result may arrive after Reshape has
        // returned, so it has to be reported.
        if (status != GroundStatus::Done) self->Report(options, status);
    };
    if (!options.confirmFirst || hasAsked_) return reshape();
    dialogs_.AskConfirmation(LocalizedText::Create(GroundKeys::ReshapeQuestion, context_), reshape);
}

void GroundController::OnModeChanged(const UiMode& mode) {
    ToolController::OnModeChanged(mode);
    // Entering a mode with the ground role makes the question due again. Other modes leave the
    // flag alone, which does no harm as the next entry resets it.
    if (UiModes::Is<ModeRole::Ground>(mode)) hasAsked_ = false;
}

void GroundController::ChooseCoating(const DialogOptions& options, const Ref<ITank>& tank) {
    if (auto ground = Require(options, tank.Get())) AssignRules::GroundCoatings.Run(dialogs_, options, {tank, ground});
}

void GroundController::ChooseMaterial(const DialogOptions& options, const Ref<ITank>& tank, std::size_t index) {
    auto ground = Require(options, tank.Get());
    if (!ground) return;
    // A wrong index is a mistake of the caller and not of the player, so it throws instead of
    // being reported. Without a ground the method has returned before this.
    if (!Has(*ground, index)) throw IndexError("The ground has no such material.");
    AssignRules::GroundMaterials.Run(dialogs_, options, {tank, ground, index});
}

}
