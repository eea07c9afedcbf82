#pragma once
#include "base/Event.h"
#include "engine/ui/text/TextGraphic.h"
#include "engine/ui/widgets/Selectable.h"
#include <functional>

namespace engine {

/// Shows the chosen one of its options, and all of them in a list when it is clicked. A press beside the list closes it.
class Dropdown : public Selectable, public IPointerClickHandler, public ISubmitHandler, public ICancelHandler {
public:
    game::Event<int> onValueChanged;
    Ref<TextGraphic> captionText;
    /// Makes the open list, with a `ScrollRect` among its children, on the canvas or on a layer that covers it. A row calls `Choose`.
    std::function<Ref<GameObject>(Dropdown&, Transform& canvas)> createList;

    const std::vector<std::string>& Options() const { return options_; }
    /// Also sets the value to 0, without notifying.
    void ClearOptions();
    void AddOptions(const std::vector<std::string>& options);
    int Value() const { return value_; }
    /// Clamped to the options.
    void SetValue(int value) { Set(value, true); }
    void SetValueWithoutNotify(int value) { Set(value, false); }

    void Show();
    void Hide();
    bool IsExpanded() const { return Alive(list_); }
    /// Empty while it is closed.
    const Ref<GameObject>& OpenList() const { return list_; }
    /// Closes the list with this option.
    void Choose(int option);

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override { Show(); }
    void OnCancel() override { Hide(); }
    void OnDisable() override;

protected:
    /// Makes the invisible object behind the open list that takes the presses beside it.
    virtual Ref<GameObject> CreateBlocker(Transform& canvas);
    virtual void DestroyBlocker(const Ref<GameObject>& blocker);

private:
    void Set(int value, bool notify);
    std::vector<std::string> options_;
    int value_ = 0;
    Ref<GameObject> list_;
    Ref<GameObject> blocker_;
};

}
