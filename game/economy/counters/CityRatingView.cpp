#include "game/economy/counters/CityRatingView.h"

#include "engine/core/Errors.h"
#include "engine/core/Parse.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/CityLevelManager.h"
#include "game/economy/InventoryManager.h"

namespace game {
namespace {

int PlayersRating() {
    return InventoryManager::instance->Count(*DB::CurrencySettings().CityRatingItem);
}

Color GetColorByCode(std::string_view code) {
    Color color;
    try {
        Parse(code, color);
    } catch (const ContentError&) {
        Parse(DB::UiSettings().DefaultTextColor, color);
    }
    return color;
}

}  // namespace

COMPONENT(CityRatingView)

void CityRatingView::SetRatingNeed(int rating, std::string_view color) {
    Amount = rating;
    ShowRating(GroupDigits(rating), color, rating);
}

void CityRatingView::SetRatingReward(int rating, std::string_view color, std::string_view prefix) {
    Amount = rating;
    ShowRating(std::string(prefix) + GroupDigits(rating), color, PlayersRating());
}

void CityRatingView::ShowGain(int rating) {
    SetVisibility(rating > 0);
    SetRatingReward(rating, "#6ECE39", "+");
}

void CityRatingView::UpdateView() {
    ShowRating(GroupDigits(PlayersRating()), "", PlayersRating());
}

void CityRatingView::ShowRating(std::string_view text, std::string_view color, int ratingOfIcon) {
    _cityRatingText->SetText(text);
    if (!color.empty())
        _cityRatingText->Ink = GetColorByCode(color);
    _cityRatingIcon->SetPicture(CityLevelManager::instance->GetIconPathByAmount(ratingOfIcon));
}

}  // namespace game
