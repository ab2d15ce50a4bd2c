#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/SoundEngine.h"
#include "game/interface/controls/DragAndDropable.h"
#include "game/interface/controls/UIItemCell.h"

namespace game {
namespace {

/// A picture that is glad to be dropped anywhere.
class GalleryGoods : public DragAndDropable, public IDropable {
public:
    const std::string& Picture() const { return GetNode()->Get<Image>()->Picture(); }

private:
    bool CanBeDroppedOn(IDropTarget& /*target*/, const PointerEvent& /*event*/) override { return true; }
    void DropOn(IDropTarget& /*target*/, const PointerEvent& /*event*/) override {
        SoundEngine::PlaySound("truck_box");
    }

    BOOST_DESCRIBE_CLASS(GalleryGoods, (DragAndDropable), (), (), ())
};
COMPONENT(GalleryGoods)

/// Makes the item cell on its node take goods, refuse them, or vanish for a while when they come near.
class GalleryTarget : public Component, public IDropTarget {
public:
    enum class Mood { Accepts, Refuses, Vanishes };
    BOOST_DESCRIBE_NESTED_ENUM(Mood, Accepts, Refuses, Vanishes)

private:
    bool CanBeDropped(IDropable& /*droppable*/, const PointerEvent& /*event*/) override {
        return _mood != Mood::Refuses;
    }

    void GiveDropFeedback(IDropable& /*droppable*/, const PointerEvent& /*event*/) override {
        constexpr float SecondsAway = 2;
        if (_mood != Mood::Vanishes)
            return;
        GetNode()->SetActive(false);
        DelayedCall(this, SecondsAway, [this] { GetNode()->SetActive(true); });
    }

    void ReceiveDrop(IDropable& droppable, const PointerEvent& /*event*/) override {
        UIItemCell& cell = *GetNode()->Get<UIItemCell>();
        cell.Show({.Icon = dynamic_cast<GalleryGoods&>(droppable).Picture(), .Count = cell.Count.value_or(0) + 1});
        FinishTweens(this);
        PunchScale(this, GetNode(), Vec3(0.15f), 0.3f, 3);
    }

    Mood _mood = Mood::Accepts;

    BOOST_DESCRIBE_CLASS(GalleryTarget, (Component), (), (), (_mood))
};
COMPONENT(GalleryTarget)

/// Says how the last drag of the goods below it ended.
class GalleryDrags : public Component {
    void Created() override {
        for (GalleryGoods* goods : GetNode()->GetAllBelow<GalleryGoods>()) {
            goods->OnDragBegan.Add(this, [] { SoundEngine::PlaySound("start_drag"); });
            goods->OnDragEnded.Add(this, [this](DragEnd end) {
                _outcome->SetTerm(end == DragEnd::Dropped ? "Gallery_dropped" : "Gallery_not_dropped");
            });
        }
    }

    Ref<Text> _outcome;

    BOOST_DESCRIBE_CLASS(GalleryDrags, (Component), (), (), (_outcome))
};
COMPONENT(GalleryDrags)

}  // namespace
}  // namespace game
