#include "game/guidance/lessons/trade/StorageLesson.h"

#include "game/economy/storage/UIWindowInventory.h"
#include "game/economy/storage/UIWindowInventoryUpgradeOffer.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/BarnView.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

bool IsStorageOpen() {
    return UIManager::instance->IsTopWindow<UIWindowInventory>();
}

BarnView* FindBarn() {
    const auto barns = SceneManager::instance->GetObjectViewsByType<BarnView>();
    return barns.empty() ? nullptr : barns.front();
}

}  // namespace

void StorageLesson::CatchUpWithWindow() {
    if (UIManager::instance->GetTop<UIWindowInventory>()) {
        CompleteSequencePart("LevelUp");
        CompleteSequencePart("OpenStorage");
    } else if (IsPartCompleted("OpenStorage")) {
        UIManager::instance->EnqueueWindow<UIWindowInventory>(PrevWindow::MainScreen);
    }
    DefaultLocks();
}

void StorageLesson::OpenStorageParts() {
    LevelUpPart();
    Part("UpgradeWindow").Do([] {
        if (auto* offer = UIManager::instance->GetOpenPopup<UIWindowInventoryUpgradeOffer>())
            offer->Close();
    });
    // The message about the full storage is read first.
    Part("OpenStorage")
        .After(0.5f, [] { UIManager::instance->DeactivateAllTop(true); })
        .Until([] { return !HasActiveOverlay(); })
        .LookAt(FindBarn)
        .Tap(FindBarn, 0, IsStorageOpen);
}

LessonScript StorageLesson::InStorage(std::string name) {
    return Part(std::move(name)).When(IsStorageOpen, [this] {
        _window = UIManager::instance->GetTop<UIWindowInventory>();
        KeepOpen(_window);
        _window->SetScrollActive(false);
        OnStop([window = _window] {
            if (window)
                window->SetScrollActive(true);
        });
    });
}

}  // namespace game
