/*
 * Keeps the turns of a group's voices as lists of indices, which `Start` fills and `Refill` renews
 * for the next cycle. Voices that come or go in between must be reported, or the indices no longer
 * fit the group's entries.
 */
#include "audio/groups/VariationCycle.h"
#include "audio/voices/SoundGroup.h"
#include "engine/scene/Random.h"
#include <numeric>

namespace game {

namespace {
void Shuffle(std::vector<int>& indices) {
    auto count = int(indices.size());
    for (int i = 0; i < count; ++i) std::swap(indices[i], indices[engine::Random::Range(i, count)]);
}

void AppendMissing(std::vector<int>& indices, const std::vector<int>& more) {
    for (auto index : more)
        if (std::ranges::find(indices, index) == indices.end()) indices.push_back(index);
}
}

void VariationCycle::Start(const SoundGroup& group, int voiceCount) {
    order.resize(voiceCount);
    std::iota(order.begin(), order.end(), 0);
    if (group.voiceChoiceMode == VoiceChoiceMode::Random) Shuffle(order);
    bag = order;
    remaining = order;
    played.clear();
    played.reserve(voiceCount);
    candidates.reserve(voiceCount);
}

void VariationCycle::Refill(SoundGroup& group) {
    // Voices that weren't played are added too, so the next cycle has them all. Without shuffling,
    // the order of play carries over.
    AppendMissing(played, bag);
    AppendMissing(played, order);
    if (group.voiceChoiceMode == VoiceChoiceMode::Random && !played.empty()) {
        auto last = played.back();
        Shuffle(played);
        if (group.ShouldAvoidRepeat() && played.size() > 1 && played.front() == last) {
            auto position = engine::Random::Range(1, int(played.size()) - 1);
            // Moves the front back to `position`: with 2, the order 3 0 2 1 becomes 0 2 3 1.
            std::rotate(played.begin(), played.begin() + 1, played.begin() + position + 1);
        }
    }
    bag = played;
    remaining = played;
    played.clear();
    if (group.playMode == GroupPlayMode::Chained) ++group.chainCount;
}

void VariationCycle::AddIndex(int index) {
    for (auto list : {&bag, &order, &remaining}) list->push_back(index);
}

void VariationCycle::RemoveIndex(int index) {
    for (auto list : {&bag, &order, &remaining, &played}) {
        std::erase(*list, index);
        // Closes the gap: removing 1 from 2 0 3 1 leaves 2 0 3, which becomes 1 0 2.
        for (auto& other : *list)
            if (other > index) --other;
    }
}

}
