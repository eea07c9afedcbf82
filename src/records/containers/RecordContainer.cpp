#include "records/containers/RecordContainer.h"
#include "base/Errors.h"

namespace game {

void NotifyListener(const ServiceContainer& context, const std::type_info& container, FunctionRef<void()> notify) {
    ReportErrors(context, container, notify);
}

void ReportUnknownSource(const ServiceContainer& context, const std::type_info& container) {
    ResultException error("The catalogue entry of a saved record is no longer known.", ErrorKind::NotFound);
    context.Resolve<IErrorReporter>().Report(container, std::make_exception_ptr(error));
}

}
