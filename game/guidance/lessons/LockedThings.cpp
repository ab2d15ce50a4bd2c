#include "game/guidance/lessons/LockedThings.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/motion/NodeTweens.h"
#include "engine/time/Clock.h"
#include "engine/ui/drag/Draggable.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/overlays/WindowsRootController.h"
#include "game/interface/pointing/HighlightController.h"

namespace game {
namespace {

/// Slow to grey, so that the moment between two steps doesn't show; and quick to colour.
constexpr float GreyPerSecond = 1.5f, ColorPerSecond = 6;
constexpr float WobbleSeconds = 0.4f;
/// A second tap in vain within so many seconds asks for words.
constexpr double PatienceSeconds = 4;

bool IsLocked(const Component* thing) {
    return UIManager::instance->IsClickDisabled(thing->GetNode());
}

/// What can be carried off a card. Null for any other control.
const Component* CarriedFrom(const UIComponentBase& control) {
    return dynamic_cast<const UIButton*>(&control) ? control.GetNode()->GetBelow<Draggable>() : nullptr;
}

/// What the player has touched there, if that answers to taps or can be dragged.
const Component* ThingAt(Vec2 pixel) {
    const std::vector<Hit> hits = Pick(pixel);
    if (hits.empty())
        return nullptr;
    if (const auto* control = hits.front().Target->GetAbove<UIComponentBase>()) {
        const Component* carried = CarriedFrom(*control);
        return carried ? carried : control->AlwaysAvailable ? nullptr : control;
    }
    return hits.front().Target->GetAbove<SceneObjectView>();
}

void Wobble(const Component& thing) {
    const auto* button = dynamic_cast<const UIButton*>(&thing);
    const auto* object = dynamic_cast<const SceneObjectView*>(&thing);
    Node* node = button ? button->ScaleTarget() : object ? object->OffsetTransform() : thing.GetNode();
    FinishTweens(node);
    // On the farm it turns on its spot; on the screen it tilts.
    ShakeRotation(&thing, node, object ? Vec3(0, 5, 0) : Vec3(0, 0, 6), WobbleSeconds, 6, 0);
}

}  // namespace

void LockedThings::Update(float deltaTime) {
    ShowLocks(deltaTime);
    AnswerTap();
}

void LockedThings::Release() {
    for (CanvasGroup* group : _greyed) {
        if (group)
            group->Greyscale = 0;
    }
    _greyed.clear();
}

void LockedThings::ShowLocks(float deltaTime) {
    const UIManager& interface = *UIManager::instance;
    for (const Node* root :
         {interface.HUD ? interface.HUD->GetNode() : nullptr,
          interface.WindowsRoot ? interface.WindowsRoot->GetNode() : nullptr, interface.ContextMenuRoot.Get()}) {
        for (const UIButton* button : root ? root->GetAllBelow<UIButton>() : std::vector<UIButton*>()) {
            const Component* carried = CarriedFrom(*button);
            // Counters and portraits take taps too, and the player goes on reading them.
            if (!IsLocked(carried ? carried : button) || button->AlwaysAvailable || !(carried || button->TurnsGrey()))
                continue;
            CanvasGroup* group = button->GetNode()->GetOrAdd<CanvasGroup>();
            if (group->Greyscale == 0)
                _greyed.emplace_back(group);
        }
    }
    std::erase_if(_greyed, [deltaTime](CanvasGroup* group) {
        if (!group)
            return true;
        const float change = IsLocked(group) ? GreyPerSecond : -ColorPerSecond;
        group->Greyscale = std::clamp(group->Greyscale + change * deltaTime, 0.0f, 1.0f);
        return group->Greyscale == 0;
    });
}

void LockedThings::AnswerTap() {
    // No tap is in vain while any goes on to what comes next.
    if (HighlightController::instance && HighlightController::instance->IsEnabled()) {
        _pressed = {};
        return;
    }
    if (Input::WentDown()) {
        _pressedAt = Input::PointerPosition();
        _pressed = ThingAt(_pressedAt);
        if (_pressed && !IsLocked(_pressed))
            _pressed = {};
    }
    if (!Input::WentUp())
        return;
    const Ref<const Component> thing = std::exchange(_pressed, {});
    if (!thing || !thing->GetNode()->IsActiveInTree())
        return;
    // Whoever drags over the farm or a list only wants to look around.
    const bool isDrag = glm::distance(Input::PointerPosition(), _pressedAt) >= Input::DragThreshold();
    if (isDrag && !dynamic_cast<const Draggable*>(thing.Get()))
        return;
    Wobble(*thing);
    if (Clock::Time() - std::exchange(_lastRefusal, Clock::Time()) < PatienceSeconds)
        UIHelper::Refuse("Tutorial_one_thing_at_a_time");
}

}  // namespace game
