/*
 * Builds a person from a skin template and keeps hold of the parts that change later: three clip
 * players, the tinted bodies and the things to hold. `SetSkin` has to come first, as it fills the
 * tracks that `Play` and `Clear` use. It may be called again at any time; it then replaces the
 * whole figure and collects the parts anew. Things to hold are nodes of the template that are
 * switched on and off to suit the clip.
 */
#include "game/people/figures/CharacterSpineVisual.h"

#include <algorithm>
#include <map>

#include "engine/draw/visuals/Body.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"

namespace game {
namespace {

constexpr std::string_view ObjectPrefix = "obj_";

// Each name must be that of a node in the skin template, with the prefix `obj_`; a node without
// the prefix is never switched. A clip that has no row empties the hands.
const std::map<std::string_view, std::vector<std::string_view>> ObjectsByAnimation = {
    {"work_book", {"obj_glasses", "obj_book"}},
    {"work_bowl", {"obj_bowl_whisk"}},
    {"feed", {"obj_bag_food", "obj_dust"}},
    {"feed_02", {"obj_bag_food_02", "obj_dust"}},
    {"run_feed", {"obj_bag_food"}},
    {"run_feed_02", {"obj_bag_food_02"}},
    {"sleep", {"obj_z"}},
    {"work_shovel", {"obj_shovel"}},
    {"work_shovel_02", {"obj_shovel_02"}},
    {"work_chop", {"obj_blur", "obj_axe"}},
    {"work_mine", {"obj_blur", "obj_pickaxe"}},
    {"work_broom", {"obj_broom", "obj_dust"}},
    {"idle_hands", {"obj_crate"}},
    {"run_hands", {"obj_crate"}},
    {"happy_book", {"obj_book"}},
};

// Ties one colour of a person to one of the two tints of a body part. A colour may have several
// rows: `MainColor` goes to the first tint of the head and to the second tint of both arms.
struct ColorSlot {
    std::string_view Part;
    Color Body::*Tint;
    std::string CharacterColors::*Code;
};

constexpr ColorSlot ColorSlots[] = {
    {"Head", &Body::Tint, &CharacterColors::MainColor},
    {"ArmL", &Body::SecondTint, &CharacterColors::MainColor},
    {"ArmR", &Body::SecondTint, &CharacterColors::MainColor},
    {"Head", &Body::SecondTint, &CharacterColors::EyeBrowsColor},
    {"Face", &Body::Tint, &CharacterColors::LipsColor},
    {"Face", &Body::SecondTint, &CharacterColors::BlushColor},
    {"Eyes", &Body::Tint, &CharacterColors::PupilsColor},
};

}  // namespace

COMPONENT(CharacterSpineVisual)

Color CharacterSpineVisual::GetColorByCode(std::string_view code) {
    // The error stops here, so a mistyped colour spoils one tint and not the dressing of the whole
    // person.
    try {
        return ParseAs<Color>(code);
    } catch (const ContentError&) {
        return {0, 0, 0};
    }
}

void CharacterSpineVisual::SetSkin(std::string_view skin, const CharacterColors& characterColors) {
    // Asked before the old figure is destroyed, because the answer comes from its clip player.
    // Only the body's clip is carried over, not what ran on the eyelids and the face.
    const std::string playing = GetAnimation();
    if (_skeleton)
        _skeleton->GetNode()->Destroy();
    const auto wear = [this](std::string_view name) {
        return Instantiate<Body>(fmt::format("{}{}", SkinFolder, name), GetNode());
    };
    _skinName = skin;
    _skeleton = wear(skin);
    if (!_skeleton)
        _skeleton = wear("person");

    Node& person = *_skeleton->GetNode();
    // Nothing here is checked, so every skin needs nodes named `Head`, `Lids` and `Face` with
    // these components.
    _head = person.FindDeep("Head")->Get<Body>();
    _tracks = {person.Get<ClipPlayer>(), person.FindDeep("Lids")->Get<ClipPlayer>(),
               person.FindDeep("Face")->Get<ClipPlayer>()};
    // The old entries belong to the figure that was just destroyed.
    _objects.clear();
    person.Walk(Search::All, [this](Node& part) {
        if (part.Name().starts_with(ObjectPrefix))
            _objects.emplace_back(&part);
        return true;
    });
    SetColor(characterColors);
    if (!playing.empty()) {
        Play(playing, 0);
        AddSkinsByAnimation(playing);
    }
}

void CharacterSpineVisual::SetColor(const CharacterColors& colors) {
    for (const ColorSlot& slot : ColorSlots) {
        if (const std::string& code = colors.*slot.Code; !code.empty())
            _skeleton->GetNode()->FindDeep(slot.Part)->Get<Body>()->*slot.Tint = GetColorByCode("#" + code);
    }
}

void CharacterSpineVisual::AddSkins(const std::vector<std::string_view>& skins) {
    for (Node* object : _objects)
        object->SetActive(std::ranges::count(skins, object->Name()) > 0);
}

void CharacterSpineVisual::AddSkinsByAnimation(std::string_view animationName) {
    const auto objects = ObjectsByAnimation.find(animationName);
    AddSkins(objects != ObjectsByAnimation.end() ? objects->second : std::vector<std::string_view>());
}

void CharacterSpineVisual::Play(std::string_view animation, int trackIndex) {
    // An index outside 0 to 2 throws `std::out_of_range`.
    _tracks.at(trackIndex)->Play(animation);
}

void CharacterSpineVisual::Clear(int trackIndex) {
    // To its end first: a blink that is only stopped leaves the eyes half shut.
    _tracks.at(trackIndex)->Finish();
    _tracks.at(trackIndex)->Stop();
}

std::string CharacterSpineVisual::GetAnimation() const {
    return _tracks[0] ? _tracks[0]->CurrentClip() : "";
}

bool CharacterSpineVisual::IsOnScreen() const {
    // The head is a body of its own and can be in view while the trunk is not. It is set together
    // with `_skeleton`, so one check serves both.
    return _skeleton && (_skeleton->IsOnScreen() || _head->IsOnScreen());
}

void CharacterSpineVisual::SetHeld(bool isHeld) {
    // Only the body's track is held; the eyelids and the face go on.
    if (_tracks[0])
        _tracks[0]->SetHeld(isHeld);
}

}  // namespace game
