#pragma once
#include "core/ServiceContainer.h"
#include "core/values/TypedValue.h"
#include <typeinfo>

namespace game {

/// Reports that a saved record or item was skipped because its catalogue entry is no longer known. The message names the entry.
void ReportUnknownEntry(const ServiceContainer& context, const std::type_info& reporter, const TypedValue& entry);

}
