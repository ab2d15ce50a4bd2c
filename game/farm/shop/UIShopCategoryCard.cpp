/*
 * Fills in a page's title and icon, and shows at most one badge for what waits there. A click only
 * raises `OnPageSwitch`; the shop window listens and opens the page. The badge is worked out when
 * the card is enabled and again whenever the window calls `UpdateActiveItemsMarkers`.
 */
#include "game/farm/shop/UIShopCategoryCard.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/documents/Shop.h"
#include "game/farm/shop/PseudoQuestManager.h"
#include "game/farm/shop/UnlockManager.h"
#include "game/interface/controls/UINotify.h"

namespace game {

COMPONENT(UIShopCategoryCard)

void UIShopCategoryCard::Initialize() {
    UIButton::Initialize();
    OnClick.Add(this, [this] { OnPageSwitch.Raise(Page); });
}

void UIShopCategoryCard::Enabled() {
    UIButton::Enabled();
    if (const cfg::ShopCatergory* category = DB::GetShopCategory(Page)) {
        _pageTitle->SetTerm(category->Title);
        _pageIcon->SetPicture(category->Icon);
    }
    UpdateActiveItemsMarkers();
}

void UIShopCategoryCard::UpdateActiveItemsMarkers() {
    const std::vector<const cfg::ShopItem*> goods = DB::GetShopData(Page);
    const auto isQuestTarget = [](const cfg::ShopItem* good) {
        return PseudoQuestManager::instance->NeedShowNotify(good->PreviewSceneObject.Id);
    };
    UINotify* shown = nullptr;
    // The first case that holds wins: new items, then a quest target, then what can be built. Two
    // new items and a quest target show only the new badge, with a 2.
    if (const int news = UnlockManager::instance->GetNewItemsCount(goods); news > 0)
        (shown = _newNotify)->Show(NotifyType::ShopNew, news);
    else if (std::ranges::any_of(goods, isQuestTarget))
        (shown = _questNotify)->Show(NotifyType::ShopQuest);
    else if (const int available = UnlockManager::instance->GetAvailableItemsCount(goods); available > 0)
        (shown = _canBuildNotify)->Show(NotifyType::ShopQuest, available);

    // `shown` stays null when no case held, and then all three are hidden.
    for (UINotify* notify : {_newNotify.Get(), _canBuildNotify.Get(), _questNotify.Get()}) {
        if (notify != shown)
            notify->Hide();
    }
}

void UIShopCategoryCard::SetSelected(bool isSelected) {
    if (_selected)
        _selected->SetActive(isSelected);
}

}  // namespace game
