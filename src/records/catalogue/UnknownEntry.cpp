/*
 * Notes a skipped saved entry in SkipWatch, then hands the reporter an error that names it.
 */
#include "records/catalogue/UnknownEntry.h"
#include "core/IErrorReporter.h"
#include "records/catalogue/SkipWatch.h"

namespace game {

ResultException UnknownEntryError(const TypedValue& entry) {
    return ResultException("The catalogue entry " + entry.GetText() + " is no longer known.", ErrorKind::NotFound);
}

void ReportUnknownEntry(const ServiceContainer& context, const std::type_info& reporter, const TypedValue& entry) {
    const bool isFish = entry.GetKind() == IdentityKind::Species || entry.GetKind() == IdentityKind::BredSpecies;
    isFish ? SkipWatch::NoteUnknownFish() : SkipWatch::NoteSkip();
    // The error is wrapped as an exception pointer instead of thrown, so the caller can go on to
    // the next record.
    context.Resolve<IErrorReporter>().Report(reporter, std::make_exception_ptr(UnknownEntryError(entry)));
}

}
