/*
 * Turns the name of a message into a kind of trigger event. `Find` tries the plain messages first,
 * which need no value, and then those whose `bool` chooses between a beginning and an end.
 */
#include "audio/triggers/TriggerMessages.h"
#include "engine/ui/events/ColliderPointer.h"

namespace game::TriggerMessages {

using Kind = TriggerEventKind;
using Pointer = engine::ColliderPointer;

struct PlainMessage {
    std::string_view name;
    Kind kind;
};
constexpr PlainMessage PlainMessages[] = {
    {Pointer::Enter, Kind::PointerEnter}, {Pointer::Exit, Kind::PointerExit},
    {Pointer::Press, Kind::PointerPress}, {Pointer::Release, Kind::PointerRelease},
    {Pointer::Click, Kind::PointerClick}, {Spawned, Kind::Spawned},
    {Despawned, Kind::Despawned},         {ControlClicked, Kind::ControlClicked},
};

struct SwitchMessage {
    std::string_view name;
    Kind begin;
    Kind end;
};
constexpr SwitchMessage SwitchMessages[] = {
    {ControlPress, Kind::ControlPressed, Kind::ControlReleased},
    {ControlHover, Kind::ControlEntered, Kind::ControlLeft},
};

std::optional<Kind> Find(std::string_view message, const std::any& value) {
    for (auto& [name, kind] : PlainMessages)
        if (message == name) return kind;
    // The pointer form of `any_cast` gives null instead of throwing when the value is empty or of
    // another type. So `ControlPress` with an `int` finds nothing, and with `false` it finds
    // `ControlReleased`.
    auto begins = std::any_cast<bool>(&value);
    for (auto& [name, begin, end] : SwitchMessages)
        if (message == name && begins) return *begins ? begin : end;
    return {};
}

}
