#include "game/start/Managers.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/camera/CameraManager.h"
#include "game/community/LeaderboardManager.h"
#include "game/community/MailManager.h"
#include "game/community/cleanup/QteDrawManager.h"
#include "game/community/cleanup/QteManager.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/CityLevelManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/storage/StorageOffers.h"
#include "game/fair/FairManager.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/shop/PseudoQuestManager.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/shop/UnlockManager.h"
#include "game/farm/skins/SkinManager.h"
#include "game/farm/spare/MapManager.h"
#include "game/farm/traffic/MovingCarsManager.h"
#include "game/farm/visuals/QualityManager.h"
#include "game/guidance/hints/TutorialHintsManager.h"
#include "game/guidance/lessons/LessonTriggers.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FindManager.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/network/ConnectivityManager.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/spare/RequestQueueManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/visitor/DirectorEventManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/bubbles/FarmBubbleDialogManager.h"
#include "game/people/heroes/HeroTaskManager.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/GameSettingsManager.h"
#include "game/player/save/SaveWatcher.h"
#include "game/production/ProductionManager.h"
#include "game/reports/notifications/NotificationRegistration.h"
#include "game/scripting/LuaExtension.h"
#include "game/settings/PlayerActivityManager.h"
#include "game/settings/notifications/NotificationManager.h"
#include "game/settings/portraits/ProfilePortraitsManager.h"
#include "game/start/migrations/MigrationManager.h"
#include "game/store/BillingManager.h"
#include "game/store/SubscriptionManager.h"
#include "game/store/offers/TriggerOffersManager.h"
#include "game/store/rating/RateManager.h"
#include "game/store/videos/AdManager.h"
#include "game/story/ReminderManager.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/story/quests/QuestManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

std::vector<IManager*> CreateManagersOnGameStart() {
    return {EventAggregator::Create(), AnalyticsManager::Create(), TimeManager::Create()};
}

std::vector<IManager*> CreateManagers() {
    // The order matters: in its `Initialize`, a manager finds all others, but only those above it are initialised.
    // clang-format off
    return {
        MigrationManager::Create(),
        EventAggregator::Create(),
        GameSettingsManager::Create(),
        QualityManager::Create(),
        NotificationManager::Create(),
        NotificationRegistration::Create(),
        TimeManager::Create(),
        LuaExtension::Create(),
        AnalyticsManager::Create(),
        InventoryManager::Create(),
        LevelManager::Create(),
        StorageOffers::Create(),
        WorkersManager::Create(),
        UnlockManager::Create(),
        ShopManager::Create(),
        EffectsManager::Create(),
        BuildingsManager::Create(),
        QteManager::Create(),
        ConversationManager::Create(),
        MapManager::Create(),
        NarrativeManager::Create(),
        TutorialManager::Create(),
        LessonTriggers::Create(),
        BillingManager::Create(),
        SubscriptionManager::Create(),
        FlyAnimationsManager::Create(),
        RewardManager::Create(),
        SpeedupManager::Create(),
        CameraManager::Create(),
        ProductionManager::Create(),
        UIManager::Create(),
        HeroTaskManager::Create(),
        CharacterManager::Create(),
        FarmBubbleDialogManager::Create(),
        SalesTruckManager::Create(),
        QuestManager::Create(),
        BoardRequestsManager::Create(),
        PseudoQuestManager::Create(),
        FindManager::Create(),
        QteDrawManager::Create(),
        RequestQueueManager::Create(),
        TutorialHintsManager::Create(),
        PlayerActivityManager::Create(),
        ProfilePortraitsManager::Create(),
        SkinManager::Create(),
        MovingCarsManager::Create(),
        AdManager::Create(),
        TriggerOffersManager::Create(),
        RateManager::Create(),
        FairManager::Create(),
        DirectorEventManager::Create(),
        SceneManager::Create(),
        ConnectivityManager::Create(),
        SaveWatcher::Create(),
        ReminderManager::Create(),
        MailManager::Create(),
        CityLevelManager::Create(),
        LeaderboardManager::Create(),
    };
    // clang-format on
}

}  // namespace game
