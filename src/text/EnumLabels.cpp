#include "text/EnumLabels.h"
#include "text/TextCatalog.h"
#include <array>

namespace game::EnumLabels {

static constexpr std::array Keys{
    TextCatalog::Key310, TextCatalog::Key310, TextCatalog::Key615, TextCatalog::Key616, TextCatalog::Key310, TextCatalog::Key310,
    TextCatalog::Key310, TextCatalog::Key793, TextCatalog::Key793, TextCatalog::Key617, TextCatalog::Key618, TextCatalog::Key619,
    TextCatalog::Key620, TextCatalog::Key621, TextCatalog::Key622, TextCatalog::Key623, TextCatalog::Key624, TextCatalog::Key625,
    TextCatalog::Key626, TextCatalog::Key627, TextCatalog::Key628, TextCatalog::Key629, TextCatalog::Key630, TextCatalog::Key631,
    TextCatalog::Key632, TextCatalog::Key633, TextCatalog::Key634, TextCatalog::Key635, TextCatalog::Key636, TextCatalog::Key637,
    TextCatalog::Key638, TextCatalog::Key639, TextCatalog::Key647, TextCatalog::Key648, TextCatalog::Key649, TextCatalog::Key673,
    TextCatalog::Key671, TextCatalog::Key672, TextCatalog::Key643, TextCatalog::Key644, TextCatalog::Key675, TextCatalog::Key676,
    TextCatalog::Key677, TextCatalog::Key679, TextCatalog::Key678, TextCatalog::Key662, TextCatalog::Key663, TextCatalog::Key664,
    TextCatalog::Key665, TextCatalog::Key669, TextCatalog::Key670, TextCatalog::Key650, TextCatalog::Key651, TextCatalog::Key652,
    TextCatalog::Key653, TextCatalog::Key654, TextCatalog::Key655, TextCatalog::Key656, TextCatalog::Key666, TextCatalog::Key667,
    TextCatalog::Key668, TextCatalog::Key674, TextCatalog::Key657, TextCatalog::Key658, TextCatalog::Key659, TextCatalog::Key660,
    TextCatalog::Key661, TextCatalog::Key691, TextCatalog::Key690, TextCatalog::Key689, TextCatalog::Key640};

std::string_view FixedText(std::uint8_t kind) { return kind < Keys.size() ? Keys[kind] : TextCatalog::Key310; }

}
