/*
 * Answers for Steam with what a test has stored, while playtime and achievements are accepted and
 * dropped.
 */
#pragma once
#include "api/ISteamService.h"

namespace game {

struct FakeSteam final : ISteamService {
    bool IsAvailable() const override { return isAvailable; }
    bool IsMyItem(const ITank& tank) const override { return &tank == shared; }
    /* Another tank leaves `shared` as it is, since tanks are compared by address; after a match,
       no tank is the player's. */
    void ForgetMyItem(const ITank& tank) override {
        if (IsMyItem(tank)) shared = nullptr;
    }
    const ObservableList<Ref<ILocalWorkshopItem>>& LocalItems() const override { return items; }
    void TrackPlaytime(std::optional<PublishedFileId>) override {}
    void UnlockAchievements(std::span<const std::string>) override {}

    bool isAvailable = true;
    const ITank* shared = nullptr;
    ObservableList<Ref<ILocalWorkshopItem>> items;
};

}
