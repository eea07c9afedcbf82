#pragma once
#include "modules/dives/DiveSiteSet.h"
#include "state/stages/Stage.h"
#include "ui/lists/RecordList.h"

namespace game {

/// How lists show the game's dive sites.
extern const ListFacts<DiveSite> DiveSiteRows;
/// How lists show the stages.
extern const ListFacts<Stage> StageRows;

/// Returns the picture of a dive site's water, or null if the content has none.
Ref<GraphicStyle> PictureOf(const DiveSiteLink& water);
/// Returns the picture of the tank or the dive site that the stage is played in, or null if there is none.
Ref<GraphicStyle> PictureOf(Stage& stage, ServiceContainer& context);

/// How far the player has come in a stage.
enum class StageStatus : std::uint8_t { New, Running, Finished };
StageStatus StatusOf(const Stage& stage);
Text StatusText(const Stage& stage);

}
