#include "game/interface/controls/layouts/RectFrameUtils.h"

namespace game {
namespace {

void SetEdge(RectFrame& frame, float Insets::*edge, float distance) {
    Insets margins = frame.Margins();
    margins.*edge = distance;
    frame.SetMargins(margins);
}

}  // namespace

void SetLeft(RectFrame& frame, float left) {
    SetEdge(frame, &Insets::Left, left);
}

void SetRight(RectFrame& frame, float right) {
    SetEdge(frame, &Insets::Right, right);
}

void SetTop(RectFrame& frame, float top) {
    SetEdge(frame, &Insets::Top, top);
}

void SetBottom(RectFrame& frame, float bottom) {
    SetEdge(frame, &Insets::Bottom, bottom);
}

void SetPositionByPivot(RectFrame& frame, Vec2 pivot) {
    Node* node = frame.GetNode();
    const Vec3 shift = Vec3((frame.Pivot() - pivot) * frame.Size(), 0) * node->LocalScale();
    node->SetLocalPosition(node->LocalPosition() + node->Rotation() * shift);
}

}  // namespace game
