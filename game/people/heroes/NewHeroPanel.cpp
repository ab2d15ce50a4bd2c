#include "game/people/heroes/NewHeroPanel.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/Fades.h"

namespace game {

COMPONENT(NewHeroPanel)

void NewHeroPanel::Initialize() {
    UIBase::Initialize();
    Instance = this;
}

void NewHeroPanel::ShowNewHero(std::string_view id, float messageDuration) {
    constexpr float FadeSeconds = 0.3f;
    HideNewHero();
    Show(true);
    _newHeroLocale->SetParameters({LocalizationEngine::GetTerm(id)});
    _newHeroGroup->SetLocalScale(Vec3(0.6f));
    _sequence = TweenSequence(this)
                    .Append(Fade(this, _newHeroGroup, 1, FadeSeconds))
                    .Join(TweenScale(this, _newHeroGroup, 1, FadeSeconds).With(Ease::OutBack))
                    .AppendInterval(messageDuration)
                    .Append(Fade(this, _newHeroGroup, 0, FadeSeconds))
                    .Append(Fade(this, _tapToContinueGroup, 1, messageDuration));
}

void NewHeroPanel::HideNewHero() {
    _sequence.Stop();
    SetOpacity(_newHeroGroup, 0);
    SetOpacity(_tapToContinueGroup, 0);
    Show(false);
}

}  // namespace game
