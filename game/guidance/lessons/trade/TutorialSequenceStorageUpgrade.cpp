#include "game/configuration/DB.h"
#include "game/economy/spending/UIWindowResourcesSpendBuild.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/trade/StorageLesson.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// Enlarges the barn for the first time.
class TutorialSequenceStorageUpgrade : public StorageLesson {
    static bool IsEnlarged() { return InventoryManager::instance->Level() > 1; }
    static Ref<UIWindowResourcesSpendBuild> PricePopup() {
        return UIManager::instance->GetOpenPopup<UIWindowResourcesSpendBuild>();
    }

    void Initialize() override {
        const cfg::TutorialInventoryUpgrade& settings = DB::instance->GameData.TutorialInventoryUpgrade();
        UseSettings(settings);
        if (!settings.Enabled || IsEnlarged() || !InventoryManager::instance->HasNextUpgrade())
            return Finish();
        CatchUpWithWindow();
        if (!IsPartCompleted("LevelUp"))
            SendEvent("Tutorial_BarnUpgrade", TutorialType::Extra);
    }

    void CreateSequence() override {
        OpenStorageParts();
        InStorage("Upgrade")
            .Do([] { GiveWhatIsMissing(InventoryManager::instance->GetUpgradePrice()); })
            .Tap([this] { return _window->UpgradeButton(); }, 1, PricePopup)
            .Do([this] { KeepOpen(PricePopup()); })
            .Tap([] { return PricePopup()->AcceptButton(); }, {}, IsEnlarged)
            .After(1, [this] {
                SendEvent("Tutorial_BarnUpgradeComplete", TutorialType::Extra);
                PlayConversationByIndex(0);
            });
    }
};

LESSON(TutorialSequenceStorageUpgrade)

}  // namespace game
