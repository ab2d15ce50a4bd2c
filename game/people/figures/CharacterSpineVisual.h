#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Body;
class ClipPlayer;
}  // namespace engine

namespace game {

/// A person's colours, as "RRGGBB". An empty text leaves the colour that the skin has.
struct CharacterColors {
    std::string MainColor, LipsColor, EyeBrowsColor, PupilsColor, BlushColor;
};

/// A person's jointed figure. Its skin, which chooses hair, hat and clothes, is a template in bodies/people.
/// Three tracks play side by side: 0 moves the body, 1 the eyelids, and 2 lays an expression over the face.
class CharacterSpineVisual : public Component {
public:
    static constexpr std::string_view SkinFolder = "bodies/people/";
    /// Reads "#RRGGBB". Any other text gives black.
    static Color GetColorByCode(std::string_view code);

    /// Dresses the figure anew, while its clip goes on. A skin that is missing is logged, and the plain person stands
    /// in.
    void SetSkin(std::string_view skin, const CharacterColors& characterColors);
    const std::string& CurrentSkin() const { return _skinName; }

    /// Shows these of the things that a person can hold, and no others.
    void AddSkins(const std::vector<std::string_view>& skins);
    void AddSkinsByAnimation(std::string_view animationName);

    void Play(std::string_view animation, int trackIndex);
    void Clear(int trackIndex);
    /// The clip that moves the body. Empty without a skin.
    std::string GetAnimation() const;

    bool IsOnScreen() const;
    /// Holds the body still, at no cost. Let go, its clip makes up for that time in one step.
    void SetHeld(bool isHeld);

private:
    void SetColor(const CharacterColors& colors);

    std::string _skinName;
    Ref<Body> _skeleton, _head;
    std::array<Ref<ClipPlayer>, 3> _tracks;
    std::vector<Ref<Node>> _objects;

    BOOST_DESCRIBE_CLASS(CharacterSpineVisual, (Component), (), (), ())
};

}  // namespace game
