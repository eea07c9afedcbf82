#pragma once
#include "ui/kit/Box.h"

namespace game {

/// Asks before a fish is bought. Every answer closes it.
class BuyDialog : public engine::Component {
public:
    static Ref<BuyDialog> Open(engine::Transform& canvas, const std::string& fish, const std::string& price);

private:
    void Close() { engine::Object::Destroy(&GetGameObject()); }
};

}
