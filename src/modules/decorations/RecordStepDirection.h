#pragma once
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"

namespace game {

/// Where a key moves a decoration. The numbers are fixed, and opposite directions are three apart.
enum class RecordStepDirection : std::uint8_t { Back, Right, Down, Forward, Left, Up };

/// Returns an unknown direction unchanged.
constexpr RecordStepDirection Opposite(RecordStepDirection direction) {
    return direction > RecordStepDirection::Up ? direction : RecordStepDirection((int(direction) + 3) % 6);
}

/// Names the direction together with its opposite. An unknown direction has the empty text.
inline Text PairLabel(RecordStepDirection direction, ServiceContainer& context) {
    constexpr std::string_view AxisKeys[]{"Decoration.DepthAxis", "Decoration.WidthAxis", "Decoration.HeightAxis"};
    return LocalizedText::Create(direction > RecordStepDirection::Up ? CommonKeys::Empty : AxisKeys[int(direction) % 3], context);
}

/// What a held movement key asks of a decoration in one frame.
struct RecordStepCommand {
    RecordStepDirection direction = RecordStepDirection::Back;
    float amount = 0;

    bool operator==(const RecordStepCommand&) const = default;
};

}
