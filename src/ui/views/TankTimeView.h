#pragma once
#include "api/kinds/TimeSpanKind.h"
#include "base/BigInteger.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"
#include "ui/views/TankTrouble.h"

namespace game {

class ITank;

/// Shows how long the water of a tank has been running, and lets time pass. A sign tells the worst of what is wrong in the tank,
/// and a click on it leads to what explains it.
class TankTimeView final : public ContextBehaviour {
public:
    /// `hasSentence` adds a text that tells what is wrong. The heads of screens have no room for it.
    static Ref<TankTimeView> AddTo(const Box& at, bool hasSentence = false);

    Ref<TextButton> alert;   ///< active while something is wrong
    /// Explains a value of the water. Missing: the water guide is opened.
    std::function<void(ParameterKind cause)> explain;

    /// Null shows nothing new.
    void Follow(const Ref<ITank>& tank);
    void Update() override;

private:
    struct StepButton;
    Ref<StepButton> AddButton(const Box& at, TimeSpanKind span);
    void Advance(TimeSpanKind span);
    void Show(const ITank& tank);
    void ShowTrouble(const ITank& tank);
    void ShowSentence(const Text& sentence) const;
    void OnAlertClicked();

    Ref<HoverView> alertHint_;
    Ref<engine::TextGraphic> alertSign_;
    TankTrouble trouble_;
    bool hasSentence_ = false;
    Ref<TextLabel> time_;
    std::vector<Ref<StepButton>> buttons_;
    WeakRef<ITank> tank_;
    BigInteger shown_;
    double shownAt_ = 0;   ///< on the program's clock
};

}
