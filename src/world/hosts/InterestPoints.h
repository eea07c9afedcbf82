#pragma once

namespace game {

/// The places in a host that creatures pick as targets, by kind.
class InterestPoints {
public:
    void ClearInterestPoints();
};

}
