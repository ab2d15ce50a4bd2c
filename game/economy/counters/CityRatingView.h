#pragma once

#include <string_view>

#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// An amount of city rating beside the icon of the town that it stands for. Colours are given as "#6ECE39"; none leaves
/// the text as it is, and one that cannot be read is the designers' usual ink.
class CityRatingView : public UIButton {
public:
    int Amount = 0;

    /// Shows the rating that something asks for, and the town that has such a rating.
    void SetRatingNeed(int rating, std::string_view color = "");
    /// Shows the rating that something gives, and the player's town.
    void SetRatingReward(int rating, std::string_view color, std::string_view prefix);
    /// Shows in a tooltip what a building adds to the rating. The view hides for a building that adds nothing.
    void ShowGain(int rating);
    /// Shows the player's own rating.
    void UpdateView();

private:
    void ShowRating(std::string_view text, std::string_view color, int ratingOfIcon);

    Ref<Image> _cityRatingIcon;
    Ref<Text> _cityRatingText;

    BOOST_DESCRIBE_CLASS(CityRatingView, (UIButton), (), (), (_cityRatingIcon, _cityRatingText))
};

}  // namespace game
