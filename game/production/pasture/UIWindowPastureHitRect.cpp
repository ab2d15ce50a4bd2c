/*
 * Finds the animal under a pixel, by itself or by the product shown for it, and turns a tap on an
 * animal into a click event.
 */
#include "game/production/pasture/UIWindowPastureHitRect.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/player/state/ProductionStates.h"
#include "game/production/pasture/UIAnimalCollectTarget.h"

namespace game {

COMPONENT(UIWindowPastureHitRect)

FarmAnimalView* UIWindowPastureHitRect::GetAnimal(Vec2 pixel, bool useOrbs, AnimalStatus filterBy) {
    const auto fits = [filterBy](const FarmAnimalView& animal) {
        return animal.Interactable && (filterBy == AnimalStatus::Any || animal.State().status == filterBy);
    };
    // An animal directly under the pixel wins; products are searched only if there is none and
    // useOrbs is set.
    if (FarmAnimalView* animal = FirstAt<FarmAnimalView>(pixel, fits); animal || !useOrbs)
        return animal;
    // The product's animal has to pass the same test, so one with another status or not
    // interactable is skipped.
    const auto* product =
        FirstAt<UIAnimalCollectTarget>(pixel, [&](const auto& target) { return fits(*target.Animal); });
    return product ? product->Animal.Get() : nullptr;
}

bool UIWindowPastureHitRect::TryInteractWithUnit(const PointerEvent& event) {
    FarmAnimalView* animal = GetAnimal(event.Position, false, AnimalStatus::Any);
    if (animal)
        EventAggregator::instance->HandleAnimalClick(animal);
    return animal != nullptr;
}

}  // namespace game
