#pragma once

#include <vector>

#include "engine/core/LinkTo.h"
#include "game/farm/land/outlines/BorderOutline.h"

namespace game {

/// The slow pulse around the plots that the player can buy. Its animator takes the triggers "Show" and "Hide".
class AvailableExpansionsAnim : public BorderOutline {
    void Enabled() override;

    float _animShowDelay = 4, _animHideDelay = 1;

    BOOST_DESCRIBE_CLASS(AvailableExpansionsAnim, (BorderOutline), (), (), (_animShowDelay, _animHideDelay))
};

/// A flash around one plot. It switches its node off when it is over.
class SelectedExpansionAnim : public BorderOutline {
public:
    void Play();
    /// A shorter flash, with sparks all over the plot.
    void PlayUnlock();

private:
    /// Starts a flash, in place of one that still runs.
    void Flash(float seconds);
    void ShowFx();

    float _animHideDelay = 1, _clearDelay = 3;
    Own<Object> _whileFlashing;

    BOOST_DESCRIBE_CLASS(SelectedExpansionAnim, (BorderOutline), (), (), (_animHideDelay, _clearDelay))
};

/// The lines of light around plots: those that can be bought, and the one that was tapped or unlocked.
class ExpansionHighlightsAnimator : public Component {
public:
    void RebuildAvailable(const std::vector<Area>& plots) { _availableAnim->Lay(plots); }
    void ShowSelected(const Area& plot) { FlashFor(plot).Play(); }
    void UnlockSelected(const Area& plot) { FlashFor(plot).PlayUnlock(); }

private:
    /// The flash that runs around this plot, else one that is over, else a new one.
    SelectedExpansionAnim& FlashFor(const Area& plot);

    Ref<AvailableExpansionsAnim> _availableAnim;
    LinkTo<Template> _selectedAnimTemplate;

    BOOST_DESCRIBE_CLASS(ExpansionHighlightsAnimator, (Component), (), (), (_availableAnim, _selectedAnimTemplate))
};

}  // namespace game
