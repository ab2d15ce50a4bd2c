#include "game/people/cards/UIWorkerHireInfo.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/utils/Sequences.h"
#include "game/interface/controls/Sprites.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"

namespace game {

COMPONENT(UIWorkerHireInfo)

void UIWorkerHireInfo::Initialize() {
    UIBase::Initialize();
    _perkIcon->OnClick.Add(this, [this] { _clicks.OnPerkClick(*_perkIcon); });
    _recipeIcon->OnClick.Add(this, [this] { _clicks.OnRecipeClick(*_recipeIcon); });
}

void UIWorkerHireInfo::SetContent(const WorkerPreview& worker, WorkerIconClicks clicks,
                                  std::string_view customPortrait) {
    const cfg::Worker* look = worker.Worker();
    Describe(customPortrait.empty() && look ? GetPortraitPath(*look) : customPortrait, worker.GeneratedName,
             worker.GeneratedSkills, std::move(clicks));
    const std::string* perk = ElementAt(worker.GeneratedPerks, 0);
    _perkIcon->SetContent(perk ? DB::instance->GameData.FindWorkerPerk(*perk) : nullptr, worker.GeneratedSkills);
}

void UIWorkerHireInfo::SetContent(const FarmWorker& worker, WorkerIconClicks clicks, std::optional<Color> nameColor) {
    Describe(worker.Portrait(), worker.NameTerm(), worker.Skills(), std::move(clicks));
    _perkIcon->SetContent(worker.SaveState());
    _nameCaption->Ink = nameColor;
}

void UIWorkerHireInfo::Describe(std::string_view portrait, std::string_view nameTerm,
                                const std::vector<WorkerSkillState>& skills, WorkerIconClicks clicks) {
    _clicks = std::move(clicks);
    _nameCaption->SetTerm(nameTerm);
    _portrait->SetPicture(portrait);
    SetPortraitBg("");
    for (int i = 0; i < std::ssize(_skillItems); ++i) {
        _skillItems[i]->SetContent(ElementAt(skills, i), _clicks.OnSkillClick, true);
        _skillItems[i]->Show(i < std::ssize(skills));
    }
    _recipeIcon->SetContent(ElementAt(skills, 0));
}

void UIWorkerHireInfo::SetPortraitBg(std::string_view picture) {
    _portraitBg->SetPicture(picture);
    SetShown(_portraitBg, !picture.empty());
}

void UIWorkerHireInfo::ResizeSkillIcons(int toSize) {
    for (const UIWorkerSkillIcon* icon : _skillItems)
        RectFrame::Of(icon).SetSize(Vec2(static_cast<float>(toSize)));
}

}  // namespace game
