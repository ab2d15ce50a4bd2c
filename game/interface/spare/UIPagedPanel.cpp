/*
 * Turns pages by fading them, and marks the current one in a row of dots. Initialization makes one
 * dot for each page in the same order, so one index serves both lists. `SetPage` relies on that
 * and must not run before it. The buttons and each enabling go through `SetPage` too.
 */
#include "game/interface/spare/UIPagedPanel.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

COMPONENT(UIPagedPanel)

void UIPagedPanel::Initialize() {
    UIBase::Initialize();
    for (CanvasGroup* page : _pages) {
        page->Opacity = 0;
        Node* dot = _dotPrototype->GetNode()->Clone(_dotPrototype->GetNode()->Parent());
        dot->SetActive(true);
        _pageDots.emplace_back(dot->Get<Graphic>());
    }
    // Puts the button behind the dots that were just added.
    _forward->GetNode()->SetAsLastSibling();
    _forward->OnClick.Add(this, [this] { SetPage(_currentPage + 1); });
    _back->OnClick.Add(this, [this] { SetPage(_currentPage - 1); });
}

void UIPagedPanel::SetPage(int pageNumber) {
    const int count = static_cast<int>(_pages.size());
    // With three pages, 5 becomes 2 and -1 becomes 0, so the buttons stop at the ends. The inner
    // maximum keeps the bounds in order when there are no pages.
    _currentPage = std::clamp(pageNumber, 0, std::max(count - 1, 0));
    for (int index = 0; index < count; ++index) {
        const bool isShown = index == _currentPage;
        CanvasGroup* page = _pages[index];
        // On quick turns an earlier fade of this page may still be running towards the other
        // opacity.
        StopTweens(page);
        Fade(page, page->GetNode(), isShown ? 1 : 0, DB::UiSettings().PopupCloseFadeTime);
        // Pages that are faded out are not deactivated here, so they must let the pointer through.
        page->TakesClicks = page->BlocksPointer = isShown;
        ShowSprite(_pageDots[index], isShown ? _activePageSprite : _pageSprite);
    }
}

}  // namespace game
