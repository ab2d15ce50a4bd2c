#pragma once

#include <string_view>

#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// An amount of city rating beside the icon of the town that it stands for. Colours are given as "#6ECE39"; none leaves
/// the text as it is, and one that cannot be read is the designers' usual ink.
class CityRatingView : public UIButton {
public:
    int Amount = 0;

    /// What something asks for, with the town of that rating.
    void SetRatingNeed(int rating, std::string_view color = "");
    /// What something gives, with the player's town.
    void SetRatingReward(int rating, std::string_view color, std::string_view prefix);
    /// What a building gives, in a tooltip. It is hidden for one that gives nothing.
    void ShowGain(int rating);
    /// The player's own.
    void UpdateView();

private:
    void ShowRating(std::string_view text, std::string_view color, int ratingOfIcon);

    Ref<Image> _cityRatingIcon;
    Ref<Text> _cityRatingText;

    BOOST_DESCRIBE_CLASS(CityRatingView, (UIButton), (), (), (_cityRatingIcon, _cityRatingText))
};

}  // namespace game
