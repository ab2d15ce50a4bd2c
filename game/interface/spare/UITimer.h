// Not used by the game yet.

#pragma once

#include <functional>
#include <string>

#include "engine/core/Callback.h"
#include "game/interface/UIBase.h"

namespace engine {
class Text;
}

namespace game {

/// A label that asks for its text once a second while it is shown: a time that is left, as a rule.
class UITimer : public UIBase {
public:
    /// Sets the function that gives the text, and asks it at once. `onTick` is called after each asking. Both are
    /// dropped when their owner is gone.
    void SetContent(const Object* owner, std::function<std::string()> getLeftTimeFunc,
                    std::function<void()> onTick = {});
    void UpdateTimer();

protected:
    void Enabled() override;

private:
    Ref<Text> _timerCaption;
    Lifetime _owner;
    std::function<std::string()> _func;
    Callback<> _tickAction;

    BOOST_DESCRIBE_CLASS(UITimer, (UIBase), (), (), (_timerCaption))
};

}  // namespace game
