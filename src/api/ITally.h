#pragma once

namespace game {

class Amount;
class Shared;

/// Counts what happens in a game.
class ITally {
public:
    /// A record was bought, alone or in exchange for another.
    virtual void OnRecordAdded(const Shared& record, const Amount& price) = 0;
    /// A record was sold, alone or in exchange for another.
    virtual void OnRecordRemoved(const Shared& record, const Amount& refund) = 0;

protected:
    ~ITally() = default;
};

}
