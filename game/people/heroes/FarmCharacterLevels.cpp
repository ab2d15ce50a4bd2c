// A hero's levels, the orb that says that one is due, and what a tap on him does.

#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/people/bubbles/FarmBubbleDialogManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/window/UIWindowHeroLevelUp.h"
#include "game/people/orbs/HeroOrbs.h"
#include "game/player/state/HeroStates.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

// He stands still this long after TryLevelUp(), until the delayed Resume() lets him go on.
constexpr float LevelUpPauseSeconds = 2;
constexpr Vec3 OverHisHead{0, 1.7f, 0};

}  // namespace

int FarmCharacter::HeroLevel() const {
    return SaveState->Level;
}

// A level past the last row gets the last row, so callers may ask for HeroLevel() + 1 even at the
// top: with 10 rows, level 11 yields row 10.
const cfg::HeroLevel& FarmCharacter::GetHeroLevelData(int level) {
    // The content checker sees to it that the rows count from 1 without a gap.
    const GameData& data = DB::instance->GameData;
    return data.GetHeroLevelByLevelNum(std::min<int>(level, data.GetHeroLevels().size()));
}

bool FarmCharacter::IsAtTopLevel() const {
    return !DB::instance->GameData.HasHeroLevelWithLevelNum(HeroLevel() + 1);
}

// Experience counts from the start of the current level, because TryLevelUp() sets it back to 0.
// So 30 points towards a row that asks for 120 give 0.25, and a surplus still gives 1.
float FarmCharacter::LevelProgress() const {
    if (IsAtTopLevel() || IsReadyToLevelUp())
        return 1;
    return static_cast<float>(SaveState->Experience) / GetHeroLevelData(HeroLevel() + 1).Experience;
}

// The test for the top has to stay: there the clamped lookup returns his own level's row, and he
// could seem ready for a level that doesn't exist.
bool FarmCharacter::IsReadyToLevelUp() const {
    return !IsAtTopLevel() && SaveState->Experience >= GetHeroLevelData(HeroLevel() + 1).Experience;
}

float FarmCharacter::GetHeroSpeedUpCoefficient() const {
    return GetHeroLevelData(HeroLevel()).SpeedUpCoefficient;
}

const std::vector<cfg::ItemPile>& FarmCharacter::GetHeroNextLevelRequirement() const {
    return GetHeroLevelData(HeroLevel() + 1).Required;
}

// The ready event is raised again with each gain while he is ready, not just when he crosses the
// mark.
void FarmCharacter::AddExperience(int heroExp) {
    SaveState->Experience += heroExp;
    CheckLevelUp();
}

// Adds just what is missing: at 30 of 120 he gets 90.
void FarmCharacter::AddNextLevelExperience() {
    AddExperience(GetHeroLevelData(HeroLevel() + 1).Experience - SaveState->Experience);
}

void FarmCharacter::CheckLevelUp() {
    if (IsReadyToLevelUp())
        EventAggregator::instance->HandleHeroLevelUpReady();
}

bool FarmCharacter::TryLevelUp() {
    // Bound before the level rises, so the event below reports the price that was paid and not
    // that of the level after.
    const std::vector<cfg::ItemPile>& price = GetHeroNextLevelRequirement();
    // Readiness is tested first, since Take() must not charge a hero who can't rise.
    if (!IsReadyToLevelUp() || !InventoryManager::instance->Take(price))
        return false;
    ++SaveState->Level;
    // Experience beyond the requirement is not carried over to the new level.
    SaveState->Experience = 0;
    EventAggregator::instance->HandleHeroLevelUp(SaveState, price);

    RemoveOrb();
    Pause();
    FarmCamera::LookAt(GetNode()->Position(), false, false);
    EffectsManager::instance->CreateEffect(ParticleEffectType::HeroLevelUp, {.Position = GetNode()->Position()});
    TimeManager::instance->DelayedCall(this, LevelUpPauseSeconds, [this] { Resume(); });
    return true;
}

void FarmCharacter::OpenHeroLevelUpWindow() {
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowHeroLevelUp>())
        window->SetContent(*this);
}

// The orb

void FarmCharacter::Started() {
    WalkingCharacter::Started();
    // A hero who was ready when the game was saved is announced again here.
    if (SaveState)
        CheckLevelUp();
}

void FarmCharacter::Update(float deltaTime) {
    WalkingCharacter::Update(deltaTime);
    // The orb is made here and not in CheckLevelUp(), because experience can arrive before the
    // interface is ready for orbs.
    if (!LevelUpOrb && HeroData && IsReadyToLevelUp() && UIManager::instance->Initialized())
        CreateOrb();
    // OnPointerClick() relies on this: a hidden orb means that a tap doesn't open the level
    // window.
    if (LevelUpOrb)
        LevelUpOrb->SetVisibility(HasNoTasks());
}

void FarmCharacter::CreateOrb() {
    LevelUpOrb = UIManager::instance->CreateOrb<UIOrbHeroLevelUp>(GetNode());
    LevelUpOrb->SetOffsets(OverHisHead, Vec2(0));
    LevelUpOrb->OnClick.Add(this, &FarmCharacter::OpenHeroLevelUpWindow);
}

void FarmCharacter::RemoveOrb() {
    if (LevelUpOrb)
        LevelUpOrb->GetNode()->Destroy();
}

// An orb must not hang over a hero who is switched off. Update() makes another when he is back and
// still ready.
void FarmCharacter::Disabled() {
    RemoveOrb();
}

void FarmCharacter::OnPointerClick(const PointerEvent& /*event*/) {
    if (!TapIsFor(*GetNode()) || SaveState->CurrentTask)
        return;
    if (LevelUpOrb && LevelUpOrb->IsVisible())
        OpenHeroLevelUpWindow();
    else if (!TutorialManager::instance->IsTeaching())
        FarmBubbleDialogManager::instance->ShowBubbleDialog(*GetNode(), *ChibiData);
}

}  // namespace game
