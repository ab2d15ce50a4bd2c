// Not used by the game yet.

#pragma once

#include <string>
#include <vector>

#include "game/interface/UIBase.h"

namespace engine {
class CanvasGroup;
class Graphic;
}  // namespace engine

namespace game {

class UIButton;

/// Shows one of its `_pages` at a time, from the first, with a dot for each and buttons to turn them. The dots are
/// copies of an inactive `_dotPrototype`, in a row with the buttons.
class UIPagedPanel : public UIBase {
public:
    /// Turns to a page, or to the nearest that there is.
    void SetPage(int pageNumber);
    int CurrentPage() const { return _currentPage; }

private:
    void Initialize() override;
    void Enabled() override { SetPage(0); }

    std::vector<Ref<CanvasGroup>> _pages;
    Ref<Graphic> _dotPrototype;
    Ref<UIButton> _forward, _back;
    std::string _activePageSprite, _pageSprite;

    std::vector<Ref<Graphic>> _pageDots;
    int _currentPage = 0;

    BOOST_DESCRIBE_CLASS(UIPagedPanel, (UIBase), (), (),
                         (_pages, _dotPrototype, _forward, _back, _activePageSprite, _pageSprite))
};

}  // namespace game
