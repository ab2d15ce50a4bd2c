#pragma once

#include <vector>

#include "game/interface/controls/lists/UIScrollList.h"
#include "game/people/heroes/window/UIHeroAccountingItem.h"
#include "game/people/heroes/window/UIHeroDescriptionPopup.h"
#include "game/people/window/UIWorkerWindowView.h"

namespace game {

/// The page of the workers' window with a card for each hero: first those who live here, then those still to come.
class UIHeroAccountingView : public UIWorkerWindowView {
public:
    void UpdateItems() override;
    void HandleInfoClick(const UIHeroAccountingItem& item) { _descPopup->Show(item); }

private:
    void Initialize() override;
    void HandleFindClick(const cfg::Hero& hero);

    Ref<UIScrollList> _scrollList;
    Ref<UIHeroDescriptionPopup> _descPopup;
    std::vector<Own<HeroAccountingScrollData>> _entries;

    BOOST_DESCRIBE_CLASS(UIHeroAccountingView, (UIWorkerWindowView), (), (), (_scrollList, _descPopup))
};

}  // namespace game
