/*
 * Picks an arrangement by the number of active elements, then copies position, rotation and scale
 * from its places to the elements, pairing them by their order among the children.
 */
#include "game/interface/spare/PreciseLayout.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/text/Text.h"

namespace game {

COMPONENT(LayoutData)
COMPONENT(PreciseLayout)

void PreciseLayout::RebuildLayout() {
    std::vector<Node*> elements = _elementsContainer->Children();
    std::erase_if(elements, [](const Node* element) { return !element->IsActive(); });
    if (elements.empty() || _layoutOptions.empty())
        return;
    // With three options, two elements take index 1 and five take index 2, the last. The check
    // above keeps the subtraction from wrapping below zero.
    const LayoutData& option = *_layoutOptions[std::min(elements.size(), _layoutOptions.size()) - 1];
    const std::vector<Node*>& places = option.GetNode()->Children();
    if (places.size() < elements.size()) {
        throw ContentError("{}-element layout doesn't have enough layout positions, it has only {}", elements.size(),
                           places.size());
    }

    // Done before the loop because that reads the places' positions.
    LayOutNow(GetNode());
    for (size_t index = 0; index < elements.size(); ++index) {
        Node& element = *elements[index];
        const Node& place = *places[index];
        element.SetPosition(place.Position());
        element.SetRotation(place.Rotation());
        element.SetLocalScale(place.LocalScale());
        // The place's scale enlarges the text too, so it is divided out: 46 at a scale of 1.5 is
        // set as about 30.7.
        for (Text* text : element.GetAllBelow<Text>())
            text->SetFontSize(static_cast<float>(option.FontSize) / place.LocalScale().y);
    }
}

}  // namespace game
