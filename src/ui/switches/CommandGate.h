#pragma once
#include "api/IGameControls.h"
#include "api/ITally.h"
#include "core/ServiceContainer.h"

namespace game {

class IGameState;
class ModeSwitch;
class ViewSwitches;

/// Whether a partly done command counts as done.
enum class LimitedCommand : std::uint8_t { Counts, Refused };

/// What one kind of command does to the scene, and when it can be given.
template <class Command> struct CommandFacts {
    CommandStatus (IGameControls::*check)(Command) const = nullptr;
    CommandStatus (IGameControls::*apply)(Command) = nullptr;
    void (ITally::*counted)() = nullptr;                                                  ///< may be missing
    bool (*isPossible)(const IGameState* game, const ViewSwitches& switches) = nullptr;   ///< may be missing: always
    LimitedCommand limited = LimitedCommand::Counts;
};

/// One kind of command to the scene: checked, done and counted. Commands are free.
template <class Command> class CommandGate {
public:
    /// The arguments must outlive the gate.
    CommandGate(ServiceContainer& context, ModeSwitch& modes, const ViewSwitches& switches, const CommandFacts<Command>& facts)
        : context_(context), modes_(modes), switches_(switches), facts_(facts) {}

    ServiceContainer& Context() const { return context_; }
    /// Returns the status with which `Try` would refuse the command, or one that `IsDone`.
    CommandStatus Check(Command command) const;
    CommandStatus Try(Command command);
    bool IsDone(CommandStatus status) const {
        return status == CommandStatus::Done || (status == CommandStatus::Limited && facts_.limited == LimitedCommand::Counts);
    }

private:
    ServiceContainer& context_;
    ModeSwitch& modes_;
    const ViewSwitches& switches_;
    const CommandFacts<Command>& facts_;
};

/// The player's commands to the camera.
class CameraCommands final : public virtual Shared {
public:
    CameraCommands(ServiceContainer& context, ModeSwitch& modes, const ViewSwitches& switches);

    CommandGate<const CameraCommand&> pan;   ///< only while a tank is in view
    CommandGate<const CameraCommand&> turn;
    CommandGate<const CameraCommand&> zoom;
    CommandGate<CameraView> view;
    CommandGate<const StepCommand&> walk;   ///< only while the player walks
    CommandGate<const StepCommand&> dive;   ///< only while a dive site is in view
};

}
