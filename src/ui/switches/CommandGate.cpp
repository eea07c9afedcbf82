/*
 * Lets a camera command through in stages: a condition on the game and the switches, the controls'
 * own check, the change, then the tally. One template serves the different kinds of command; what
 * sets them apart is in the constant rows of member pointers below, which CameraCommands binds to
 * its gates.
 */
#include "ui/switches/CommandGate.h"
#include "api/IGameState.h"
#include "core/IErrorReporter.h"
#include "state/target/TargetRef.h"
#include "ui/switches/ModeSwitch.h"
#include "ui/switches/ViewSwitches.h"

namespace game {

template <class Command> CommandStatus CommandGate<Command>::Check(Command command) const {
    return Guarded(*this, CommandStatus::Refused, [&] {
        // The condition is tested before the controls are asked, and must cope with a null game. A
        // pan at a dive site ends here as Unavailable.
        if (facts_.isPossible && !facts_.isPossible(modes_.GetGame().Get(), switches_)) return CommandStatus::Unavailable;
        return (context_.Resolve<IGameControls>().*facts_.check)(command);
    });
}

template <class Command> CommandStatus CommandGate<Command>::Try(Command command) {
    // Limited passes here for a pan but ends a zoom, whose row refuses it. A command that is
    // turned away isn't noted as activity.
    if (auto status = Check(command); !IsDone(status)) return status;
    modes_.NoteActivity();
    return Guarded(*this, CommandStatus::Refused, [&] {
        auto status = (context_.Resolve<IGameControls>().*facts_.apply)(command);
        auto game = modes_.GetGame();
        // The status from applying decides, as it may differ from that of the check. View, walk
        // and dive have no counter.
        if (game && facts_.counted && IsDone(status)) (game->GetTally().*facts_.counted)();
        return status;
    });
}

// The member bodies are in this source file, so a Command type that other files use must be
// instantiated here, or linking fails.
template class CommandGate<const CameraCommand&>;
template class CommandGate<CameraView>;
template class CommandGate<const StepCommand&>;

namespace {

using Controls = IGameControls;

bool SeesTank(const IGameState* game, const ViewSwitches&) { return game && IsTank(game->GetTarget().Kind()); }
bool SeesDiveSite(const IGameState* game, const ViewSwitches&) { return game && IsDiveSite(game->GetTarget().Kind()); }
bool Walks(const IGameState*, const ViewSwitches& switches) { return switches.walkMode.Get(); }

// clang-format off
constexpr CommandFacts<const CameraCommand&> Pan {.check = &Controls::CheckCameraPan, .apply = &Controls::ApplyCameraPan,
                                                  .counted = &ITally::OnCameraPanned, .isPossible = SeesTank};
// Without a condition, a turn is passed on to the controls even when there is no game.
constexpr CommandFacts<const CameraCommand&> Turn{.check = &Controls::CheckCameraTurn, .apply = &Controls::ApplyCameraTurn,
                                                  .counted = &ITally::OnCameraTurned};
constexpr CommandFacts<const CameraCommand&> Zoom{.check = &Controls::CheckCameraZoom, .apply = &Controls::ApplyCameraZoom,
                                                  .counted = &ITally::OnCameraZoomed, .limited = LimitedCommand::Refused};
constexpr CommandFacts<CameraView> View          {.check = &Controls::CheckCameraView, .apply = &Controls::ApplyCameraView,
                                                  .limited = LimitedCommand::Refused};
constexpr CommandFacts<const StepCommand&> Walk  {.check = &Controls::CheckWalkStep, .apply = &Controls::StepWalkCamera, .isPossible = Walks};
constexpr CommandFacts<const StepCommand&> Dive  {.check = &Controls::CheckDiveStep, .apply = &Controls::StepDiveCamera, .isPossible = SeesDiveSite};
// clang-format on

}

// The gates keep references to the rows, which outlive them as constants at namespace scope.
CameraCommands::CameraCommands(ServiceContainer& context, ModeSwitch& modes, const ViewSwitches& switches)
    : pan(context, modes, switches, Pan),
      turn(context, modes, switches, Turn),
      zoom(context, modes, switches, Zoom),
      view(context, modes, switches, View),
      walk(context, modes, switches, Walk),
      dive(context, modes, switches, Dive) {}

}
