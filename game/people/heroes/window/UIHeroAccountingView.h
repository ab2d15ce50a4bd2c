#pragma once

#include <vector>

#include "game/interface/controls/lists/UIScrollList.h"
#include "game/interface/tooltips/UITooltipBase.h"
#include "game/people/heroes/window/UIHeroAccountingItem.h"
#include "game/people/window/UIWorkerWindowView.h"

namespace game {

/// A hero's story, with a button that leads to them on the farm.
class UIHeroDescriptionPopup : public UITooltipBase {
public:
    Event<const cfg::Hero&> OnFindClick;

    void Show(const UIHeroAccountingItem& item);

private:
    void Initialize() override;

    Ref<UIButton> _findButton;
    Ref<Text> _description;
    const cfg::Hero* _hero = nullptr;

    BOOST_DESCRIBE_CLASS(UIHeroDescriptionPopup, (UITooltipBase), (), (), (_findButton, _description))
};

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
