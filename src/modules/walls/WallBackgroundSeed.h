#pragma once
#include "modules/CoatingRule.h"
#include "modules/walls/WallBackgroundModule.h"

namespace game {

/// The input for creating a wall background.
struct WallBackgroundSeed : RecordSeed<WallBackgroundModule> {
    /// Returns the seed of a new background: the entry's default colours and its default coating.
    static WallBackgroundSeed Of(const Ref<WallBackgroundLink>& link, int choice, MountClass mountClass) {
        return {RecordSeed::Of(link, choice, mountClass), DefaultCoatingOf<WallCoatingModule>(*link)};
    }

    WallCoating::Seed coating{};   ///< without a link for no coating
};

}
