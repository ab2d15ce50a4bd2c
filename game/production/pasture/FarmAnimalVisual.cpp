/*
 * Swaps an animal's skins, plays loops on the skin and hops on the body that carries it, and lets
 * an eating animal stroll. The wanted loop stays in _currentLoop while a stroll plays other clips,
 * so a new skin or the end of a stroll can return to it. A change of loop ends the stroll first.
 */
#include "game/production/pasture/FarmAnimalVisual.h"

#include "engine/core/Random.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"

namespace game {

COMPONENT(FarmAnimalVisual)

namespace {

constexpr float StrollSpeed = 0.45f;
constexpr float AnimalTurnSeconds = 0.35f;

std::string SkinPath(std::string_view name) {
    return fmt::format("Prefabs/Items/Animal/skins/{}", name);
}

/// Somewhat towards the player, and never all of a herd alike.
float RestingYaw() {
    constexpr float TowardsThePlayer = 225;
    return TowardsThePlayer + Random::Shared().Range(-40.0f, 40.0f);
}

}  // namespace

std::vector<std::string> FarmAnimalVisual::GetSkins() const {
    // Cuts "hen_02" down to "hen" and counts up from "hen_01". The first number without a template
    // ends the list, so the numbers must have no gaps.
    const std::string kind = _currentSkin.substr(0, _currentSkin.rfind('_'));
    std::vector<std::string> skins;
    for (int number = 1;; ++number) {
        const std::string name = fmt::format("{}_{:02}", kind, number);
        if (!Exists<Template>(SkinPath(name)))
            return skins;
        skins.push_back(name);
    }
}

void FarmAnimalVisual::SetSkin(std::string_view name) {
    const Node* skin = Instantiate(SkinPath(name), _body->GetNode());
    if (!skin)
        return;
    // The clip player sits on the first child of the skin's root, so its parent is what has to go.
    // The old skin is removed only once the new one exists, and only the first skin sets the
    // direction.
    if (_skin)
        _skin->GetNode()->Parent()->Destroy();
    else
        GetNode()->SetLocalEuler({0, RestingYaw(), 0});
    _currentSkin = name;
    _skin = skin->Children().front()->Get<ClipPlayer>();
    // A skin's template is turned for its picture.
    _skin->GetNode()->SetLocalEuler(Vec3(0));
    SetAnim(_currentLoop);
}

void FarmAnimalVisual::PlayAnim(std::string_view loop) {
    if (loop == _currentLoop)
        return;
    _currentLoop = loop;
    _grazing.Stop();
    // A stroll cut short leaves the animal where it is. It only turns back to a resting direction,
    // as the stopped routine no longer does so.
    if (_steps.IsRunning()) {
        _steps.Stop();
        _steps = TurnTo(RestingYaw());
    }
    SetAnim(loop);
    if (loop == "eat")
        _grazing = StartRoutine(this, Graze());
}

void FarmAnimalVisual::SetAnim(std::string_view clip) {
    if (!_skin)
        return;
    _skin->Play(_skin->HasClip(clip) ? clip : "idle");
    _skin->Seek(Random::Shared().Range(0.0f, _skin->Length()));
}

void FarmAnimalVisual::PlayTap(std::function<void()> onComplete) {
    _body->Play(this, "tap", [onComplete = std::move(onComplete)] {
        if (onComplete)
            onComplete();
    });
}

RunningTween FarmAnimalVisual::TurnTo(float yaw) {
    return TweenLocalRotation(this, GetNode(), FromEuler({0, yaw, 0}), AnimalTurnSeconds);
}

Routine FarmAnimalVisual::Graze() {
    Random& random = Random::Shared();
    for (;;) {
        co_await Seconds(random.Range(4.0f, 10.0f));
        // The spot lies at the full roaming distance in a random direction from the animal's
        // place, not from where it stands now, so it never drifts away.
        const Vec3 spot = FromEuler({0, random.Range(0.0f, 360.0f), 0}) * Axis::Forward * _roaming;
        const Vec3 way = spot - GetNode()->LocalPosition();
        SetAnim("walk");
        _steps =
            TweenSequence(this)
                .Append(TurnTo(glm::degrees(std::atan2(way.x, way.z))))
                .Append(TweenLocalPosition(this, GetNode(), spot, glm::length(way) / StrollSpeed).With(Ease::Linear))
                .Append(TurnTo(RestingYaw()));
        co_await Until([this] { return !_steps.IsRunning(); });
        SetAnim("idle");
        co_await Seconds(random.Range(0.5f, 2.0f));
        SetAnim(_currentLoop);
    }
}

}  // namespace game
