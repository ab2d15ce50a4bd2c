#include "game/farm/hints/UIWindowLocked.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Buildings.h"

namespace game {

COMPONENT(UIWindowLocked)

void UIWindowLocked::SetContent(const cfg::TooltipData& tooltipData, std::string_view title) {
    _background->SetPicture(tooltipData.Icon + ".png");
    _title->SetTerm(title);
    _description->SetTerm(tooltipData.Description);
    _locked->SetActive(tooltipData.LevelReq > 0);
    _levelReq->SetTerm("Menu_required_level_to_unlock_message", {std::to_string(tooltipData.LevelReq)});
}

}  // namespace game
