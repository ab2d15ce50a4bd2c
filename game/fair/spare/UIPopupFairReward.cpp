#include "game/fair/spare/UIPopupFairReward.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Items.h"

namespace game {

COMPONENT(UIPopupFairReward)

void UIPopupFairReward::SetContent(const cfg::Item& token, int count) {
    _tokenIcon->SetPicture(GetIconPath(token));
    _tokenTitle->SetTerm(token.Name);
    _tokenCount->SetText(std::to_string(count));
}

}  // namespace game
