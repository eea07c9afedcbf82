#pragma once
#include "modules/dives/DiveSiteModule.h"
#include "records/RecordTexts.h"
#include "text/keys/DiveKeys.h"

namespace game {

/// Why a game doesn't take another dive site.
inline constexpr ResultText<DiveSiteModule::AddResult> DiveSiteAddTexts[]{{DiveSiteModule::AddResult::NoRoom, DiveKeys::NoRoom}};

}
