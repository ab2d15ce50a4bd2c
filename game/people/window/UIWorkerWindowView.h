#pragma once

#include <string_view>

#include "engine/core/Callback.h"
#include "game/interface/UIBase.h"

namespace engine {
class Text;
}

namespace game {

class FarmHouse;
class UIWindowWorkers;

/// A page of the workers' window.
class UIWorkerWindowView : public UIBase {
public:
    /// The colour of numbers that stand in the way of a hire.
    static constexpr std::string_view WarningColor = "#FF4833";

    Ref<UIWindowWorkers> Parent;

    /// Shows the page. `currentHouse` is the house for which the window was opened, if any.
    virtual void Activate(const FarmHouse* currentHouse, Callback<> onBackClick);
    virtual void Deactivate() { Show(false); }
    virtual void UpdateItems() {}

protected:
    /// Shows how many workers there are, and how many beds.
    void UpdateCounter();

    Ref<const FarmHouse> _currentHouse;
    Callback<> _onBackClick;

private:
    OptionalRef<Text> _workerCount;

    BOOST_DESCRIBE_CLASS(UIWorkerWindowView, (UIBase), (), (), (_workerCount))
};

}  // namespace game
