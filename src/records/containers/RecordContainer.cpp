/*
 * Runs a listener through ReportErrors under the container's type, for Buy, Sell and ExchangeFor.
 */
#include "records/containers/RecordContainer.h"

namespace game {

void NotifyListener(const ServiceContainer& context, const std::type_info& container, FunctionRef<void()> notify) {
    ReportErrors(context, container, notify);
}

}
