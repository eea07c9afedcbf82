#pragma once
#include "core/texts/IText.h"
#include "modules/filters/WaterFilterKinds.h"

namespace game {
class ServiceContainer;
}

/// What players read about the kinds, sizes, media and grades of filters. An unknown kind, size or grade has the empty text.
namespace game::WaterFilterTexts {

enum class Form : std::uint8_t { Short, Long };

std::string_view TitleKey(WaterFilterKindCode kind, Form form);
/// The key of what the kind is good at.
std::string_view NoteKey(WaterFilterKindCode kind, Form form);
std::string_view SizeKey(WaterFilterSizeClass size, Form form);

Text Title(WaterFilterKindCode kind, Form form, ServiceContainer& context);
/// The kind's title followed by the size.
Text Title(WaterFilterKindCode kind, WaterFilterSizeClass size, Form form, ServiceContainer& context);
Text Note(WaterFilterKindCode kind, Form form, ServiceContainer& context);
Text Label(WaterFilterSizeClass size, Form form, ServiceContainer& context);
/// The largest tank that the size is made for, in the player's unit.
Text LimitText(WaterFilterSizeClass size, ServiceContainer& context);
/// The largest tank for the size that is bought for this tank, in the player's unit.
Text LimitTextFor(const VesselShape& tank, ServiceContainer& context);

/// An empty slot and a skimmer's foam have the empty name.
Text Name(FilterMediumKind kind, ServiceContainer& context);

Text Label(ServiceGrade grade, ServiceContainer& context);
Text Label(EntryGrade grade, ServiceContainer& context);

}
