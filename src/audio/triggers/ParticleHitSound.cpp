/*
 * Plays every entry whose filter accepts the object that was hit, once the shared limit lets the
 * hit through.
 */
#include "audio/triggers/ParticleHitSound.h"

namespace game {

void ParticleHitSound::OnParticleCollision(engine::GameObject& other) {
    if (!limit.CanRetrigger()) return;
    // Noted before the filters are asked, so a hit that no entry accepts counts too.
    limit.NotePass();
    for (auto& entry : entries) {
        if (!entry.filter.Accepts(other)) continue;
        PlayRequest request{
            .volume = entry.volume, .pitch = entry.pitch, .delay = entry.delaySeconds, .variationName = entry.variationName};
        PlayPlaced(placement, GetTransform(), entry.groupName, request);
    }
}

}
