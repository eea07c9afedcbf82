#include "ui/fields/ValueRows.h"
#include "text/messages/Message.h"

namespace game {

Text CaptionWithUnit(const Text& name, const Text& unit, ServiceContainer& context) {
    constexpr Message<Text, Text> Caption{"Number.CaptionWithUnit"};
    return unit->GetString().empty() ? name : Caption(name, unit, context);
}

}
