#pragma once

#include <ostream>

#include "engine/ui/RectFrame.h"
#include "tests/support/Support.h"

namespace tests {

/// Builds elements on a canvas whose units are the test screen's pixels, runs a frame, and gives the canvas.
inline Node* BuildOnCanvas(const std::string& xml) {
    Node* canvas = Build(R"(<Canvas reference-size="1600 900">)" + xml + "</Canvas>");
    RunFrames();
    return canvas;
}

/// Where a node is on the screen, in whole pixels.
inline Rect PixelsOf(Node* node) {
    const Rect area = RectFrame::Of(node).ScreenArea();
    return {glm::round(area.Min), glm::round(area.Max)};
}

}  // namespace tests
