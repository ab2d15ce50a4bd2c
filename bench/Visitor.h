#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/app/Application.h"

namespace game {
class UIButton;
}

namespace bench {

/// Opens every window, popup and menu of a finished farm, and presses each of their buttons once.
class Visitor {
public:
    /// The longest frame after one press, by the clock and by the work of the main thread, each in milliseconds.
    struct LongestFrame {
        std::string After;
        double Duration = 0, Work = 0;
    };

    explicit Visitor(engine::Application& application) : _application(application) {}

    /// Back to the bare farm, from whatever is open.
    void Clear();
    /// Opens what the display's buttons and the buildings do.
    void LookRound();
    /// The same, and whatever else the game can show. Throws if an overlay that has a template stays away.
    void OpenEverything();
    /// One for each press, that of the most work first.
    std::vector<LongestFrame> LongestFrames() const;

private:
    void Explore(const std::string& name, const std::function<void()>& open);
    void Do(const std::string& name, const std::function<void()>& action);
    void RunFrames(int count);
    void Measure(const std::function<void()>& frame);
    game::UIButton* UntriedButton();

    engine::Application& _application;
    std::map<std::string, LongestFrame> _longest;
    std::set<std::string> _tried, _seen;
    std::string _last;
};

}  // namespace bench
