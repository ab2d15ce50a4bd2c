#include "game/interface/overlays/CreditsPanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/interface/Fades.h"

namespace game {
namespace {

constexpr float LineFadeSeconds = 1;

}  // namespace

COMPONENT(CreditsPanel)

void CreditsPanel::Show(std::string_view text, std::string_view title) {
    constexpr float TitleAt = 1.5f, ReadingSeconds = 3;
    _sequence.Stop();
    _isHiding = false;
    GetNode()->SetActive(true);
    if (!std::exchange(_isActive, true))
        FarmCamera::Lock(this);
    _title->GetNode()->SetActive(!title.empty());
    _title->SetText(title);
    _text->SetText(text);
    for (Node* part : {GetNode(), _title->GetNode(), _text->GetNode()})
        SetOpacity(part, 0);

    const float textAt = TitleAt + (title.empty() ? 0 : LineFadeSeconds);
    _sequence = TweenSequence(this)
                    .Insert(0, Fade(this, GetNode(), 1, _fadeDelay))
                    .Insert(TitleAt, Fade(this, _title->GetNode(), 1, LineFadeSeconds))
                    .Insert(textAt, Fade(this, _text->GetNode(), 1, LineFadeSeconds))
                    .InsertCall(textAt + ReadingSeconds, [this] { Hide(); });
}

void CreditsPanel::Hide() {
    if (!_isActive || std::exchange(_isHiding, true))
        return;
    _sequence.Stop();
    _sequence = TweenSequence(this)
                    .Append(Fade(this, _title->GetNode(), 0, LineFadeSeconds))
                    .Join(Fade(this, _text->GetNode(), 0, LineFadeSeconds))
                    .Append(Fade(this, GetNode(), 0, _fadeDelay));
    _sequence.OnComplete([this] {
        GetNode()->SetActive(false);
        FarmCamera::DecreaseLock(this);
        _isActive = false;
        EventAggregator::instance->HandleHideCredits();
    });
}

}  // namespace game
