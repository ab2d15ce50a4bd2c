/*
 * Works out the light that a graphic adds at the present time, and enters each graphic in its
 * node's RectFrame, which it tells when the content's size may have changed.
 */
#include "engine/ui/Graphic.h"

#include <numbers>

#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"

namespace engine {

COMPONENT(HitArea)

Vec3 Graphic::AddedLight() const {
    constexpr float BrightestBlink = 0.35f;
    const Vec3 tint = Vec3(Tint.R, Tint.G, Tint.B) * Tint.A;
    if (Blink == 0)
        return tint;
    // Squared below, the sine peaks once every 1 / Blink seconds, hence without a factor of two.
    const auto wave = static_cast<float>(std::sin(Clock::Time() * Blink * std::numbers::pi));
    return tint + BrightestBlink * wave * wave;
}

void Graphic::Created() {
    Frame()._graphics.emplace_back(this);
    InvalidateLayout();
}

void Graphic::InvalidateLayout() {
    if (RectFrame* frame = RectFrame::Find(GetNode()))
        frame->InvalidateLayout();
}

void HitArea::EnsureOn(Node* node) {
    if (!node->Get<Graphic>())
        node->Add<HitArea>();
}

}  // namespace engine
