#include "game/production/FarmMixInfoSlot.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"

namespace game {

COMPONENT(FarmMixInfoSlot)

void FarmMixInfoSlot::SetContent(const ItemAmount& ingredient) {
    _image->SetPicture(GetIconPath(*ingredient.Item));
    _text->SetText(ingredient.IsShort() ? fmt::format("<color={}>{}</color>/{}", DB::UiSettings().RedTextColor,
                                                      ingredient.Held, ingredient.Count)
                                        : std::to_string(ingredient.Count));
}

}  // namespace game
