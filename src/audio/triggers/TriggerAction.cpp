/*
 * Tells whether an action fades, judging only by the command of its own category: a `groupCommand`
 * of FadeVolume doesn't count while the category is BusOp.
 */
#include "audio/triggers/TriggerAction.h"

namespace game {

bool TriggerAction::UsesFade() const {
    switch (category) {
        case ActionCategory::GroupOp:
            return groupCommand == GroupCommand::FadeVolume || groupCommand == GroupCommand::FadeOut ||
                   groupCommand == GroupCommand::FadeOutOfTransform;
        case ActionCategory::BusOp: return busCommand == BusCommand::FadeVolume;
        case ActionCategory::PlaylistOp: return playlistCommand == PlaylistCommand::FadeToVolume;
        default: return false;
    }
}

}
