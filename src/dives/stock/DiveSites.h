#pragma once
#include "dives/DiveSiteTemplateCatalog.h"

namespace game {

/// Returns the templates of all built-in dive sites. Requires the world's grounds, dressings and model library.
DiveSiteTemplateCatalog::Lists CreateDiveSites();

}
