// People posed on the grass, to be looked at, and what the small creatures are doing.

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Collider.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Characters.h"
#include "game/farm/ambient/EnvironmentInteractiveAnimation.h"
#include "game/people/CharacterManager.h"
#include "game/people/figures/CharacterSpineAnimation.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/FarmCharacterView.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

// Ties the animation to the figure: the component sits on the figure's node and owns the
// animation, so the two end together.
struct Poser : Component {
    Own<CharacterSpineAnimation> Animations;
};

const Words figureWords([](Script& script, Player& /*player*/) {
    // The figures posed so far. The words share this list through the pointer, which keeps it
    // alive after this function returns. Entries are added but not taken out, so a figure's number
    // stays the same.
    const auto posed = std::make_shared<std::vector<Ref<Poser>>>();

    script.Register("pose", [posed](std::string look, std::string animation, float x, float y) {
        Node* figure = Instantiate("Prefabs/Characters/Figure");
        // The figure stands where the ray through that point of the screen meets the ground; y is
        // turned over as the screen counts from the bottom. A ray that meets no ground makes
        // value() throw.
        figure->SetPosition(GroundPoint(Camera::Main()->ScreenToRay(Screen::Size() * Vec2(x, 1 - y))).value());
        const Vec3 toEye = Camera::Main()->GetNode()->Position() - figure->Position();
        // Turns the figure about the upright axis to face the camera, then 15 degrees aside. The
        // camera's height plays no part. With the camera equally far off in x and z, atan2 gives
        // 45 degrees and the figure ends at 30.
        figure->SetEuler({0, glm::degrees(std::atan2(toEye.x, toEye.z)) - 15, 0});
        const auto& looks = DB::instance->GameData.List<cfg::ChibiCharacter>();
        const auto worn = std::ranges::find(looks, look, &cfg::ChibiCharacter::Id);
        if (worn == looks.end())
            throw std::runtime_error("there is no look " + look);

        Poser* poser = posed->emplace_back(figure->Add<Poser>());
        poser->Animations = Make<CharacterSpineAnimation>(*figure, *worn);
        poser->Animations->PlayAnimation(animation);
        // The number by which the other words know this figure; the first one is 0.
        return static_cast<int>(posed->size() - 1);
    });
    // Plays a further animation on a figure that is already posed. at() throws for a number that
    // pose has not given out.
    script.Register("overlay", [posed](int figure, std::string animation) {
        posed->at(figure)->Animations->PlayAnimation(animation, 2);
    });
    script.Register("held", [posed](int figure) {
        std::string names;
        // Collects the active parts whose names start with "obj_", without those four letters and
        // parted by spaces: obj_axe and obj_bag give "axe bag". With no such part the answer is
        // empty.
        posed->at(figure)->GetNode()->Walk(Search::Active, [&](const Node& part) {
            if (part.Name().starts_with("obj_"))
                names += (names.empty() ? "" : " ") + part.Name().substr(4);
            return true;
        });
        return names;
    });
    script.Register("hero_shows", [](std::string id) {
        const FarmCharacter& hero = *CharacterManager::instance->GetCharacter(id);
        // A hero whose node is switched off shows no clip, so the answer is "inside".
        return hero.GetNode()->IsActive() ? hero.View().GetClip() : "inside";
    });
    script.Register("creature", [](float x, float z) {
        const EnvironmentInteractiveAnimation* nearest = nullptr;
        const auto distance = [=](const Component* to) {
            return glm::distance(to->GetNode()->Position(), Vec3(x, 0, z));
        };
        // The first creature found is taken as it is, and a later one replaces it only when
        // strictly nearer. Distances are measured from a point at height 0. Where there are no
        // creatures, the word answers with an empty text.
        for (const auto* each : FindAllAnywhere<EnvironmentInteractiveAnimation>()) {
            if (!nearest || distance(each) < distance(nearest))
                nearest = each;
        }
        return std::string(nearest ? nearest->CurrentSequence() : "");
    });
    script.Register("passing_car", []() -> std::tuple<float, float, bool> {
        for (const auto* drive : FindAllAnywhere<Animator>()) {
            if (drive->GetNode()->Name() != "Passing Car")
                continue;
            const Node& car = *drive->GetNode()->Find("car_root")->Children().front();
            // Gives x, z and whether the car heads for greater x: the point ahead of it is
            // compared with its own position.
            return {car.Position().x, car.Position().z, car.ToWorld(Axis::Forward).x > car.Position().x};
        }
        // No car is passing: 0, 0 and false.
        return {};
    });
    script.Register("posture", [posed](int figure) {
        const Node& node = *posed->at(figure)->GetNode();
        // Takes the point (1, 1, 1) of each bone and not its origin, which would stay in place
        // when the bone turns about itself.
        const Vec3 head = node.FindDeep("Head")->ToWorld(Vec3(1)), hand = node.FindDeep("ArmR")->ToWorld(Vec3(1));
        return fmt::format("{} {} {} {}", head.x, head.y, hand.x, hand.y);
    });
});

}  // namespace
}  // namespace play
