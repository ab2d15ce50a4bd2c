/*
 * Shows a building facing left or right with a single model: right is a quarter turn about y plus
 * a mirrored x axis, left is the model as it was made. The shadow children are switched to match.
 */
#include "game/farm/visuals/RotatorControllerEngine.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(RotatorControllerEngine)

void RotatorControllerEngine::Turn(Node& node, RotationType rotation) {
    const bool isRight = rotation == RotationType::Right;
    node.SetEuler({0, isRight ? 90 : 0, 0});
    node.SetLocalScale({isRight ? -1 : 1, 1, 1});
}

void RotatorControllerEngine::SetRotation(RotationType newRotation) {
    CurrentRotation = newRotation;
    const bool isRight = newRotation == RotationType::Right;
    // Any other rotation is still stored in `CurrentRotation`, but model and shadows keep their
    // last pose.
    if (!isRight && newRotation != RotationType::Left)
        return;

    Node* model = GetNode()->Find("Geo");
    if (!model)
        throw ContentError("{} has no child 'Geo' to turn", GetNode()->Path());
    Turn(*model, newRotation);
    if (Node* shadow = GetNode()->Find("ShadowBakerL"))
        shadow->SetActive(!isRight);
    if (Node* shadow = GetNode()->Find("ShadowBakerR"))
        shadow->SetActive(isRight);
}

}  // namespace game
