#include "records/catalogue/UnknownEntry.h"
#include "core/IErrorReporter.h"

namespace game {

void ReportUnknownEntry(const ServiceContainer& context, const std::type_info& reporter, const TypedValue& entry) {
    ResultException error("The catalogue entry " + entry.GetText() + " is no longer known.", ErrorKind::NotFound);
    context.Resolve<IErrorReporter>().Report(reporter, std::make_exception_ptr(error));
}

}
