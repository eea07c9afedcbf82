/*
 * Does the logging outside the template, whose header thus needs no `Debug`.
 */
#include "scenes/catalogue/LazyTable.h"
#include "engine/system/Debug.h"

namespace game {

void ReportRepeatedKey(const TypedValue& key) { engine::Debug::LogError("The catalogue lists " + key.GetText() + " twice."); }

}
