// Orbs and hints that no feature shows yet, or only late in the game, laid out to be looked at.

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "game/community/cleanup/UIOrbCleanEventTimer.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/items/UIResourceItem.h"
#include "game/economy/items/UITooltipReward.h"
#include "game/economy/spare/IconElements.h"
#include "game/economy/spare/RewardUIView.h"
#include "game/farm/hints/UIOrbTooltip.h"
#include "game/farm/hints/UIPanelUpgradeBuilding.h"
#include "game/farm/hints/UIWindowLocked.h"
#include "game/farm/orbs/TimeOrbs.h"
#include "game/farm/orbs/UIOrbBlockerTimer.h"
#include "game/farm/orbs/UIOrbCommunalFakeReady.h"
#include "game/farm/orbs/UIOrbExpansion.h"
#include "game/farm/spare/UIOrbSaleTimer.h"
#include "game/interface/UIManager.h"
#include "game/interface/tooltips/TextTooltips.h"
#include "game/orders/orbs/OrderBoardOrbs.h"
#include "game/orders/trucks/TruckOrbs.h"
#include "game/people/bubbles/UIOrbFarmDialog.h"
#include "game/people/orbs/HeroOrbs.h"
#include "game/people/orbs/WorkerOrbs.h"
#include "game/people/spare/WorkerStatusOrbs.h"
#include "game/people/window/CommunalCapacityPanel.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

/// What is seen at these shares of the screen, from its top left.
Node* PlaceAt(float x, float y) {
    // The node carries nothing but a position, and the position is worked out once, at the call:
    // an orb pinned here keeps its spot in the world if the camera moves later.
    Node* place = Node::Create("Sample Place");
    // The shares become a screen point by multiplying with the screen's size. ScreenToWorld counts
    // its height from the bottom, so y is turned over: 0.42 from the top becomes 0.58 from the
    // bottom.
    place->SetPosition(Camera::Main()->ScreenToWorld(Screen::Size() * Vec2(x, 1 - y), 20));
    return place;
}

// Each call makes a place of its own, so moving or destroying one sample's place leaves the others
// alone. The Ref goes back to the caller, who fills the orb with whatever that type needs.
template <class T>
Ref<T> PinAt(float x, float y) {
    return UIManager::instance->CreateOrb<T>(PlaceAt(x, y));
}

/// The upper row.
void PinTimers(const TimerState& timer) {
    // One reward for both the task and the litter orb: 2 planks and 40 coins.
    const std::vector<ItemPileState> reward = {{"Planks", 2}, {"Coin", 40}};
    const GameData& data = DB::instance->GameData;

    const Ref blocker = PinAt<UIOrbBlockerTimer>(0.2f, 0.42f);
    // The orb gets the timer by address. The timer comes from sample_orbs, whose registered
    // function holds it, so it lives on after this function has returned. The callback turns the
    // orb to its ready state.
    blocker->SetContent(&timer, {blocker, [blocker] { blocker->SetReadyToUnwrap(true); }});
    blocker->SetReward(&data.GetItem("Planks"));
    // The sample clears itself away: a click on the ready orb destroys the orb's own node. The orb
    // is also named as the owner of the handler.
    blocker->OnReadyClick.Add(blocker.Get(), [blocker] { blocker->GetNode()->Destroy(); });

    const Ref task = PinAt<UIOrbTaskTimer>(0.35f, 0.42f);
    task->SetContent("Scarlett", &timer, {}, false);
    task->SetReward(reward);

    const Ref litter = PinAt<UIOrbCleanEventTimer>(0.55f, 0.42f);
    litter->SetContent(&timer, {});
    litter->SetReward(reward);
    litter->ShowTutorialHand();

    // The last three differ in what they are given: the truck timer takes no timer here and shows
    // what its template holds.
    PinAt<UIOrbZoomInTimer>(0.72f, 0.42f)->SetTargetTimer(&timer);
    PinAt<UIOrbSaleTimer>(0.82f, 0.42f)->SetContent(&timer);
    PinAt<UIOrbTruckTimer>(0.92f, 0.42f);
}

// Orbs that need no timer, hence no argument, most of them in a row at 0.68 from the top. Where an
// orb has several looks, one is picked by hand, such as ReadyToLoad or Mail, so no truck or order
// has to be in that state.
void PinMarkers() {
    PinAt<UIOrbCommunalFakeReady>(0.08f, 0.28f);
    PinAt<UIOrbHiringCompleted>(0.08f, 0.45f)->Tutorial_ShowHand();
    PinAt<UIOrbAcademyDone>(0.1f, 0.75f);
    PinAt<UIOrbNewTask>(0.2f, 0.68f)->SetTaskIcon(cfg::Specialization::Repair);
    PinAt<UIOrbHeroLevelUp>(0.3f, 0.68f);
    PinAt<UIOrbTruckStatus>(0.4f, 0.68f)->SetStatus(UIOrbTruckStatus::TruckStatus::ReadyToLoad);
    PinAt<UIOrbEventDirector>(0.5f, 0.68f);
    PinAt<UIOrbOrderBoard>(0.6f, 0.68f)->SetOccasion(UIOrbOrderBoard::Occasions::Mail);
    PinAt<UIOrbExpansion>(0.7f, 0.68f)->PlayUnlockEffect();
    // ShowTooltip is static and makes its own view, so it is handed a bare place and does not go
    // through PinAt.
    UIOrbTooltip::ShowTooltip(PlaceAt(0.84f, 0.72f), nullptr, DB::instance->GameData.GetItem("Planks").Name, 5, true,
                              {});
}

// The lowest row, at 0.9 and 0.98 from the top, clear of the markers that end at 0.75.
void PinWords() {
    PinAt<UIOrbOrderBoardCompleted>(0.25f, 0.9f)->ShowAnim();
    PinAt<UIOrbTaskComplete>(0.5f, 0.9f)->SetContent("Orders_cheer_2");
    PinAt<UIOrbFarmDialog>(0.74f, 0.98f)->SetContent("Orders_cheer_1");
}

// The id must belong to a worker of the farm, since the worker is used straight away. The level-up
// and queue orbs are shown without one; the rest read their content from the worker they are
// given.
void PinWorkerOrbs(int workerId) {
    FarmWorker& worker = *WorkersManager::instance->GetWorker(workerId);
    PinAt<UIOrbWorkerLevelUp>(0.2f, 0.5f)->Open();
    PinAt<UIOrbEnergyRegen>(0.4f, 0.5f)->SetWorker(worker);
    PinAt<UIOrbWorkerDebug>(0.6f, 0.5f)->SetContent("Idle", worker);
    PinAt<UIOrbWorkerTarget>(0.75f, 0.5f)->SetWorker(worker);
    PinAt<UIOrbWorkerQueue>(0.3f, 0.8f);
    const Ref node = PinAt<UIOrbWorkerUINode>(0.5f, 0.9f);
    node->SetWorker(worker);
    node->SetVisibility(true);
}

// Makes the view under the parent's node and moves it in the parent's own coordinates. So "at" is
// an offset from the parent's origin, with y upwards, and not a share of the screen as in PlaceAt.
template <class T>
Ref<T> PlaceIn(const UIBase& parent, std::string_view name, Vec2 at) {
    const Ref<T> view = UIManager::CreateView<T>(name, parent.GetNode());
    view->GetNode()->SetLocalPosition(Vec3(at, 0));
    return view;
}

/// A closed building's popup, with the panels and a cell's tooltip around it.
void ShowPanels() {
    // The bakery serves for everything here: its name and description fill the popup, and it is
    // both buildings of the upgrade panel.
    const cfg::SceneObject& bakery = DB::instance->GameData.GetSceneObject("Bakery");
    const Ref popup = UIManager::instance->ActivatePopup<UIWindowLocked>();
    cfg::TooltipData closed;
    closed.Description = bakery.Description;
    closed.LevelReq = 12;
    closed.Icon = "Sprites/Items/Factory/Bakery";
    popup->SetContent(closed, bakery.Name);
    // The popup's background moves 480 to the left, which makes room for the panels that are put
    // at x = 450 under the same popup.
    popup->MainBackground->SetLocalPosition({-480, 0, 0});

    PlaceIn<UIPanelUpgradeBuilding>(*popup, "Farm/UpgradePanel", {450, 300})->SetContent(1, 3725, bakery, bakery);
    PlaceIn<CommunalCapacityPanel>(*popup, "People/CommunalCapacityPanel", {450, 40})->UpdateCapacity(3, 5, 5);
    // The item tooltip below is shown for this cell, so the cell has to be made and filled first.
    const Ref cell = PlaceIn<UIResourceItem>(*popup, "Items/ResourceItem", {450, -420});
    cell->SetContent(bakery, "x");
    PlaceIn<UIItemTooltip>(*popup, "Tooltips/ItemTooltip", {0, 0})->Show(cell, true);
}

/// Around the open popup: the plainer tooltips, each at a cell of its own, and the icons that cannot be pressed.
void ShowTooltips() {
    const cfg::Item& planks = DB::instance->GameData.GetItem("Planks");
    // Some overlay must be open before this word is used, because GetTop gives null when there is
    // none. Everything below hangs under that overlay and goes with it.
    UIOverlayBase& screen = *UIManager::instance->GetTop();
    // This is set on the open overlay itself and is not set back when the word ends.
    screen.IsIgnoreMissClick = true;
    // Makes a cell with three planks and returns it, so that a tooltip can be pointed at it.
    const auto cellAt = [&](Vec2 at) {
        const Ref cell = PlaceIn<UIResourceItem>(screen, "Items/ResourceItem", at);
        cell->SetContent(GameDataItemWrapper::Of(planks, 3));
        return cell;
    };
    // The cells lie near the left, upper and right edges, so that the three tooltips open apart
    // from each other.
    const Ref left = cellAt({-860, 100}), top = cellAt({600, 440}), right = cellAt({860, -200});
    PlaceIn<UITextPopup>(screen, "Tooltips/Text", {0, 0})->Show(left, planks.Name, planks.Description);
    PlaceIn<UISimpleTextPopup>(screen, "Tooltips/SimpleText", {0, 0})->Show(top, "Below its cell");
    // Unlike the two text tooltips, this one takes its content first and is then shown with
    // nothing but its cell.
    const Ref reward = PlaceIn<UITooltipReward>(screen, "Tooltips/Reward", {0, 0});
    reward->SetContent(std::vector<ItemPileState>{{"Planks", 2}, {"Coin", 40}}, "x");
    reward->Show(right);

    const Ref pressed = cellAt({-700, -400});
    pressed->GetNode()->SetName("Press me");
    // The handler outlives this function. It may still use planks, which refers to the item held
    // by the DB and not to a local copy. It listens to the start of a drag, and the popup opens at
    // the cell that was pressed.
    pressed->OnDragStart.Add(pressed.Get(), [&planks](UIResourceItem* cell) {
        UIManager::instance->ShowClickPopup(cell->GetNode(), planks.Name, planks.Description);
    });

    const Ref item = PlaceIn<UIItem>(screen, "Elements/UIItem", {-200, -420});
    item->Icon->SetPicture(GetIconPath(planks));
    item->Text->SetText("12");
    const Ref icon = PlaceIn<UIItemIcon>(screen, "Elements/UIItemIcon", {0, -420});
    icon->Icon->SetPicture(GetIconPath(planks));
    icon->SetNum(7);
    // This view comes from Instantiate and not from CreateView, so PlaceIn cannot make it and its
    // position is set by hand.
    RewardUIView* prize = Instantiate<RewardUIView>("UI/Elements/RewardView", screen.GetNode());
    prize->GetNode()->SetLocalPosition({300, -420, 0});
    prize->RunStar(0.2f, 0.8f);
}

const Words orbWords([](Script& script, Player& /*player*/) {
    // The timer is made once, when the word is registered, and shared by all calls. A second call
    // sets a new target on the same timer, which orbs of the first call were given too.
    script.Register("sample_orbs", [timer = std::make_shared<TimerState>()](float seconds) {
        timer->SetTarget(seconds);
        PinTimers(*timer);
        PinMarkers();
        PinWords();
    });
    script.Register("sample_worker_orbs", PinWorkerOrbs);
    // Takes any template under "Orbs/" by name, through the base type, so an orb can be looked at
    // without code for its own type. It stays as the template has it, since nothing fills it.
    script.Register("pin_orb", [](std::string name, float x, float y) {
        UIManager::CreateView<UIWorldAttachable>("Orbs/" + name, UIManager::instance->OrbsRoot)
            ->SetTargetTransform(PlaceAt(x, y));
    });
    script.Register("sample_panels", ShowPanels);
    script.Register("sample_tooltips", ShowTooltips);
    // The popup is opened through its base type and gets nullptr in place of content.
    script.Register("open_popup",
                    [](std::string name) { UIManager::instance->ActivatePopup<UIPopupBase>(name, nullptr); });
});

}  // namespace
}  // namespace play
