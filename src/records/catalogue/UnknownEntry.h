#pragma once
#include "base/Errors.h"
#include "core/ServiceContainer.h"
#include "core/values/TypedValue.h"
#include <typeinfo>

namespace game {

/// Returns the error that names a catalogue entry which a saved file refers to and the game lacks.
ResultException UnknownEntryError(const TypedValue& entry);

/// Reports that a saved record or item was skipped because its catalogue entry is no longer known. The message names the entry.
void ReportUnknownEntry(const ServiceContainer& context, const std::type_info& reporter, const TypedValue& entry);

}
