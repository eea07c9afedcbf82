#include "ui/panels/UiManager.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/layout/RectTransform.h"
#include "ui/panels/PopupLayer.h"

namespace game {

PopupLayer* UiManager::Popups() {
    if (auto layer = popups_.Peek(); engine::Alive(layer)) return layer;
    auto root = root_.Lock();
    if (!engine::Alive(root)) return nullptr;
    popups_ = PopupLayer::AddTo(*root);
    return popups_.Peek();
}

Ref<ScreenView> UiManager::Open(const Ref<ScreenRequest>& request) {
    auto row = FindRow(request->screen);
    auto root = root_.Lock();
    if (!row || !engine::Alive(root)) {
        engine::Debug::LogError("Screen " + std::to_string(int(request->screen)) + (row ? " has no canvas." : " doesn't exist."));
        return {};
    }
    // otherwise Return would press the button again that opened the screen
    if (request->screen != ScreenId::Notice) ResetFocus();
    auto object = New<engine::GameObject>(std::string("Screen ") + std::to_string(int(request->screen)), &root->GetTransform());
    object->SetActive(false);   // until the request is bound
    object->AddComponent<engine::RectTransform>()->Stretch();
    row->build(*object);
    auto screen = object->GetComponent<ScreenView>();
    screen->SetContext(request->context);
    screen->request_ = request;
    screens_.push_back(screen);
    screen->Show(screen->appearsAtOnce);
    screen->Refresh();
    RefreshTankCovered();
    if (listener_) listener_->Shown(row->listenerCode);
    return screen;
}

void UiManager::ResetFocus() const {
    if (IsBlocking()) return;
    auto& events = engine::EventSystem::Current();
    events.Select(nullptr);
    events.Reset();
}

static bool IsNotice(const Ref<ScreenView>& screen) { return screen->GetRequest().screen == ScreenId::Notice; }

int UiManager::OpenScreenCount() const { return int(screens_.size() - std::size_t(std::ranges::count_if(screens_, IsNotice))); }

ScreenView* UiManager::Topmost() const {
    const auto topmost = std::find_if_not(screens_.rbegin(), screens_.rend(), IsNotice);
    return topmost == screens_.rend() ? nullptr : topmost->Get();
}

void UiManager::Activate(ScreenView& screen) {
    auto found = std::ranges::find(screens_, &screen, [](auto& open) { return open.Get(); });
    if (found == screens_.end()) return;
    std::rotate(found, found + 1, screens_.end());
    screen.GetTransform().SetAsLastSibling();
}

void UiManager::Attach(ScreenView& screen, engine::Transform& parent) {
    screen.GetTransform().SetParent(&parent, false);
    if (listener_) listener_->Attached(FindRow(screen.GetRequest().screen)->listenerCode);
}

void UiManager::CloseAll() {
    auto open = screens_;   // dismissing one may close or open others
    for (auto screen = open.rbegin(); screen != open.rend(); ++screen) (*screen)->Dismiss();
}

void UiManager::Close(ScreenId screen) {
    for (auto& open : std::vector(screens_))
        if (open->GetRequest().screen == screen) open->Close();
}

bool UiManager::CloseTopmost() {
    const Ref<ScreenView> topmost(Topmost());
    if (!topmost) return false;
    topmost->RequestClose();
    return true;
}

const ScreenRow* UiManager::FindRow(ScreenId screen) const {
    auto row = std::ranges::find(rows_, screen, &ScreenRow::screen);
    return row == rows_.end() ? nullptr : &*row;
}

void UiManager::Remove(ScreenView& screen) {
    Ref<ScreenView> kept(&screen);
    std::erase(screens_, kept);
    RefreshTankCovered();
    screen.Hide(ContextBehaviour::IsQuitting());
}

void UiManager::RefreshTankCovered() {
    isTankCovered_.Set(std::ranges::any_of(screens_, [](auto& screen) { return screen->coversTank; }));
}

}
