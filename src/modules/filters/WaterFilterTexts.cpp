/*
 * Turns the codes of filter kinds, size classes, media and grades into localized texts. For kinds
 * and sizes, a code and a form first select a key from one of the constant tables, and the text is
 * then created from that key with the caller's service container. Media take their key from the
 * facts of their kind, and grades from key functions that work on the grade's number. No state is
 * kept between calls, so they may come in any order.
 */
#include "modules/filters/WaterFilterTexts.h"
#include "text/keys/CommonKeys.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/FilterMessages.h"

namespace game::WaterFilterTexts {

namespace {
// A code that is added to an enum needs a row in every table of that type, or its lookups end at
// the fallback key.
template <class Code> struct Row {
    Code code;
    std::string_view shortKey, longKey;
};

// clang-format off
constexpr Row<WaterFilterKindCode> Titles[]{
    {WaterFilterKindCode::SpongeFilter,   "Filter.SpongeShortName",   "Filter.SpongeName"},
    {WaterFilterKindCode::PowerFilter,    "Filter.PowerShortName",    "Filter.PowerName"},
    {WaterFilterKindCode::CanisterFilter, "Filter.CanisterShortName", "Filter.CanisterName"},
    {WaterFilterKindCode::ProteinSkimmer, "Filter.SkimmerShortName",  "Filter.SkimmerName"},
};
// The two forms differ in content here: Short selects the summary and Long the description.
constexpr Row<WaterFilterKindCode> Notes[]{
    {WaterFilterKindCode::SpongeFilter,   "Filter.SpongeSummary",     "Filter.SpongeDescription"},
    {WaterFilterKindCode::PowerFilter,    "Filter.PowerSummary",      "Filter.PowerDescription"},
    {WaterFilterKindCode::CanisterFilter, "Filter.CanisterSummary",   "Filter.CanisterDescription"},
    {WaterFilterKindCode::ProteinSkimmer, "Filter.SkimmerSummary",    "Filter.SkimmerDescription"},
};
constexpr Row<WaterFilterSizeClass> Sizes[]{
    {WaterFilterSizeClass::SmallTank,     "Filter.SmallSize",         "Filter.SmallSizeLong"},
    {WaterFilterSizeClass::MediumTank,    "Filter.MediumSize",        "Filter.MediumSizeLong"},
    {WaterFilterSizeClass::LargeTank,     "Filter.LargeSize",         "Filter.LargeSizeLong"},
};
// clang-format on

template <class Code, std::size_t N> std::string_view KeyIn(const Row<Code> (&rows)[N], Code code, Form form) {
    // The first matching row wins. PowerFilter with Form::Long in Titles passes the sponge row and
    // yields "Filter.PowerName"; with Form::Short it yields "Filter.PowerShortName".
    for (auto& row : rows)
        if (row.code == code) return form == Form::Long ? row.longKey : row.shortKey;
    // A code without a row is no error, so callers can pass the key on without checking it.
    return CommonKeys::Empty;
}
}

std::string_view TitleKey(WaterFilterKindCode kind, Form form) { return KeyIn(Titles, kind, form); }
std::string_view NoteKey(WaterFilterKindCode kind, Form form) { return KeyIn(Notes, kind, form); }
std::string_view SizeKey(WaterFilterSizeClass size, Form form) { return KeyIn(Sizes, size, form); }

Text Title(WaterFilterKindCode kind, Form form, ServiceContainer& context) { return LocalizedText::Create(TitleKey(kind, form), context); }

Text Title(WaterFilterKindCode kind, WaterFilterSizeClass size, Form form, ServiceContainer& context) {
    // The same form goes to both parts: a short title is never joined to a long size.
    return FilterTitle(Title(kind, form, context), Label(size, form, context), context);
}

Text Note(WaterFilterKindCode kind, Form form, ServiceContainer& context) { return LocalizedText::Create(NoteKey(kind, form), context); }
Text Label(WaterFilterSizeClass size, Form form, ServiceContainer& context) { return LocalizedText::Create(SizeKey(size, form), context); }
Text LimitText(WaterFilterSizeClass size, ServiceContainer& context) { return VolumeLimitText(ClassLimit(size), context); }
// The tank is reduced to its size class first, so two tanks of one class show the same limit,
// whatever their own volumes are.
Text LimitTextFor(const VesselShape& tank, ServiceContainer& context) { return LimitText(ClassifySize(tank), context); }

Text Name(FilterMediumKind kind, ServiceContainer& context) { return LocalizedText::Create(FactsOf(kind).nameKey, context); }

// The number of the grade selects the key, so renumbering the enum changes which text is shown.
Text Label(ServiceGrade grade, ServiceContainer& context) { return LocalizedText::Create(FilterGradeKey(std::int32_t(grade)), context); }
Text Label(EntryGrade grade, ServiceContainer& context) { return LocalizedText::Create(MediaGradeKey(std::int32_t(grade)), context); }

}
