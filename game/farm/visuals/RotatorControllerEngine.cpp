#include "game/farm/visuals/RotatorControllerEngine.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(RotatorControllerEngine)

void RotatorControllerEngine::SetRotation(RotationType newRotation) {
    CurrentRotation = newRotation;
    const bool isRight = newRotation == RotationType::Right;
    if (!isRight && newRotation != RotationType::Left)
        return;

    Node* model = GetNode()->Find("Geo");
    if (!model)
        throw ContentError("{} has no child 'Geo' to turn", GetNode()->Path());
    model->SetEuler({0, isRight ? 90 : 0, 0});
    model->SetLocalScale({isRight ? -1 : 1, 1, 1});
    if (Node* shadow = GetNode()->Find("ShadowBakerL"))
        shadow->SetActive(!isRight);
    if (Node* shadow = GetNode()->Find("ShadowBakerR"))
        shadow->SetActive(isRight);
}

}  // namespace game
