/*
 * Holds what is needed to create a dive site, and creates it on request under the edited name.
 */
#include "modules/dives/DiveSiteRef.h"

namespace game {

// Building name_ calls Context(), which reads seed_.link, so seed_ must stay declared before
// name_, and the link can't be null.
DiveSiteRef::DiveSiteRef(DiveSite::Seed seed, const Text& name) : seed_(std::move(seed)), name_(Context(), *this) {
    if (!name->GetString().empty()) name_.SetText(name);
}

Ref<DiveSiteRef> DiveSiteRef::At(const Ref<DiveSiteLink>& link, int choice) {
    return New<DiveSiteRef>(DiveSite::Seed::Of(link, choice), PlainText::Empty());
}

Ref<DiveSiteRef> DiveSiteRef::WithLink(const Ref<DiveSiteLink>& link) const {
    return New<DiveSiteRef>(DiveSite::Seed{.link = link, .identity = seed_.identity}, name_.GetText());
}

Ref<DiveSite> DiveSiteRef::CreateRecord(const Ref<IGameState>& owner) const {
    auto site = New<DiveSite>(owner, seed_);
    site->Name().SetText(name_.GetText());
    return site;
}

}
