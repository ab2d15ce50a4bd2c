#include "game/people/cards/WorkerIcons.h"

#include <algorithm>

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/people/skills/SkillUtils.h"

namespace game {
namespace {

cfg::SceneObjectType KindOfWorkplace(const WorkerSkillState* state) {
    const cfg::WorkerSkill* skill = state ? state->Skill() : nullptr;
    if (!skill || skill->Buildings.empty())
        return cfg::SceneObjectType::Default;
    const cfg::SceneObject* building = DB::instance->GameData.FindSceneObject(skill->Buildings.front().Value);
    return building ? building->Type : cfg::SceneObjectType::Default;
}

}  // namespace

COMPONENT(UIWorkerSkillIcon)
COMPONENT(UIWorkerCardSkillIcon)
COMPONENT(UIPerkIcon)
COMPONENT(UIBonusRecipeIcon)

void ShowSkillTier(const std::vector<Ref<Graphic>>& backgrounds, int level) {
    constexpr size_t LevelsInATier = 3;
    const size_t tier = std::min(std::max(level, 0) / LevelsInATier, backgrounds.size() - 1);
    for (size_t i = 0; i < backgrounds.size(); ++i)
        SetShown(backgrounds[i], i == tier);
}

// Skills

void UIWorkerSkillIcon::Initialize() {
    UIButton::Initialize();
    OnClick.Add(this, [this] { _onClick(*this); });
}

void UIWorkerSkillIcon::SetContent(const WorkerSkillState* skillState, Callback<UIWorkerSkillIcon&> onClick,
                                   bool showLevel) {
    _onClick = std::move(onClick);
    _state = skillState ? std::optional(*skillState) : std::nullopt;
    if (!_state)
        return;
    _picture->SetPicture(_state->Skill() ? GetIconPath(*_state->Skill()) : "");
    _skillLevelContainer->SetActive(showLevel);
    _levelCaption->SetText(std::to_string(_state->Level + 1));
    ShowSkillTier(_skillBack, _state->Level);
}

void UIWorkerSkillIcon::SetGrayscale(bool gray) {
    for (Graphic* graphic : GetGraphicComponents(false))
        UIManager::SetGrayscale(graphic, gray);
}

void UIWorkerSkillIcon::SetFocus(bool focus) {
    SetGrayscale(!focus);
    Focused = focus;
}

Animator& UIWorkerCardSkillIcon::BumpAnimator() const {
    return *GetNode()->GetOrAdd<Animator>();
}

void UIWorkerCardSkillIcon::BumpIcon() {
    BumpAnimator().SetTrigger("Bump");
}

void UIWorkerCardSkillIcon::AbortBump() {
    BumpAnimator().ResetTrigger("Bump");
    BumpAnimator().Play("SkillIcon_Idle");
}

void UIWorkerCardSkillIcon::ToggleShine(bool isOn) {
    BumpAnimator().SetBool("Shine", isOn);
}

void UIWorkerCardSkillIcon::ToggleEfficiency(bool efficiencyOn) {
    if (Focused || !efficiencyOn)
        BumpAnimator().SetBool("Efficiency", efficiencyOn);
}

void UIWorkerCardSkillIcon::SetEfficiency(int percentage) {
    _efficiency->SetTerm("Unit_percent", {fmt::format("+{}", percentage)});
}

// Perks

void UIPerkIcon::SetContent(const cfg::WorkerPerk* perk, const std::vector<WorkerSkillState>& skills) {
    _data = perk;
    _isLocked = !SkillUtils::IsPerkUnlocked(skills);
    Show(perk);
    if (!perk)
        return;
    _perkIcon->SetPicture(GetIconPath(*perk));
    _lock->SetActive(_isLocked);
    ShowLook(perk->IsPremium, _isLocked);
}

void UIPerkIcon::SetContent(const WorkerState& worker) {
    SetContent(worker.Perks.empty() ? nullptr : DB::instance->GameData.FindWorkerPerk(worker.Perks.front().Id),
               worker.Skills);
}

void UIPerkIcon::ShowLook(bool isPremium, bool isGrey) {
    SetShown(_perkBackNormal, !isPremium);
    SetShown(_perkBackPremium, isPremium);
    for (Graphic* graphic : std::initializer_list<Graphic*>{_perkIcon, _perkBackNormal, _perkBackPremium})
        UIManager::SetGrayscale(graphic, isGrey);
    _perkIcon->Blink = isPremium && !isGrey ? 0.5f : 0;
}

// Recipes

bool UIBonusRecipeIcon::SetContent(const WorkerSkillState* recipeSkill) {
    _recipeSkill = recipeSkill ? std::optional(*recipeSkill) : std::nullopt;
    const cfg::SceneObjectType kind = KindOfWorkplace(recipeSkill);
    ToggleIcons(_farmIcons, kind == cfg::SceneObjectType::Field);
    ToggleIcons(_pastureIcons, kind == cfg::SceneObjectType::Pasture);
    ToggleIcons(_factoryIcons, kind == cfg::SceneObjectType::Factory);

    const bool hasRecipe = recipeSkill && SkillUtils::HasUniqueRecipesForLevel(*recipeSkill);
    ShowRecipe(hasRecipe);
    return hasRecipe;
}

void UIBonusRecipeIcon::ShowRecipe(bool hasRecipe) {
    _hasRecipe->SetActive(hasRecipe);
    _noRecipe->SetActive(!hasRecipe);
}

void UIBonusRecipeIcon::ToggleIcons(const std::vector<Ref<Node>>& objects, bool isOn) {
    for (Node* object : objects)
        object->SetActive(isOn);
}

}  // namespace game
