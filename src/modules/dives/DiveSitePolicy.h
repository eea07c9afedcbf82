#pragma once
#include "base/Ref.h"
#include <cstdint>

namespace game {

class DiveSite;

/// The numbers are fixed.
enum class DiveSiteAvailability : std::uint8_t {
    Available,
    Blocked,          ///< by the kind of game
    NotForThisSite,   ///< by the IDiveSiteRule
    NoSite
};

/// An optional service that withholds single dive sites. Without it none is withheld.
class IDiveSiteRule : public virtual Shared {
public:
    virtual bool Withholds(const DiveSite& site) const = 0;
};

/// Tells whether the actions on a dive site are available.
class DiveSitePolicy {
public:
    /// The site may be null.
    explicit DiveSitePolicy(const DiveSite* site) : site_(site) {}

    /// For the actions that every site allows.
    DiveSiteAvailability CheckHeld() const { return site_ ? DiveSiteAvailability::Available : DiveSiteAvailability::NoSite; }
    /// Asks the game's options first, then the IDiveSiteRule.
    DiveSiteAvailability CheckEnabled() const;

private:
    const DiveSite* site_;
};

}
