#pragma once

#include <vector>

#include "game/fair/minigame/MiniGameData.h"

// What tunes the slicing game. Lengths run along the table, on which the knife stands at 0; rates are percent.

namespace game::slice {

BOOST_DEFINE_ENUM_CLASS(TableElementType, Vegetable, SoftBlocker, HardBlocker, Bonus, Finish);
BOOST_DEFINE_ENUM_CLASS(VegetableType, Tomato, Cucumber, Carrot, Potatoes, Eggplant);

/// A kind of thing that rides on the table.
struct ElementShape {
    TableElementType ElementType = TableElementType::Vegetable;
    VegetableType Vegetable = VegetableType::Tomato;
    float Length = 0.25f;
    float Margin = 0;    ///< at each end, where the knife meets nothing
    int PartsCount = 0;  ///< slices of equal thickness between the margins
};
BOOST_DESCRIBE_STRUCT(ElementShape, (), (ElementType, Vegetable, Length, Margin))

struct KnifeSettings {
    float CutTimeBase = 0.5f;  ///< seconds of a chop at combo level 1
    float CutTimeMod = 1;      ///< the power of the combo level by which they are divided
    float UpAngle = 60;
    float TouchAngle = 15;  ///< below it the blade meets what lies under it
    float StunTime = 2;

    float GetCutTime(int combo) const;
};
BOOST_DESCRIBE_STRUCT(KnifeSettings, (), (CutTimeBase, CutTimeMod, UpAngle, TouchAngle, StunTime))

struct ComboSettings {
    std::vector<int> ComboScore;  ///< the points between the levels, rising
    int MaxComboScore = 0;
    float ComboDecreaseTime = 0;  ///< after so many seconds without a slice, the points go down tick by tick
    float ComboDecreasePoints = 0;
    float ComboDecreaseTick = 0;

    /// The combo level that a score has reached, from 1 on.
    int GetCombo(float score) const;
    /// How far it is to the next level, from 0 to 1; 1 at the top.
    float GetProgress(float score) const;
};
BOOST_DESCRIBE_STRUCT(ComboSettings, (),
                      (ComboScore, MaxComboScore, ComboDecreaseTime, ComboDecreasePoints, ComboDecreaseTick))

/// How many slices must remain between a cut and an end or an earlier cut. Fewer fall off with the cut.
struct CutSettings {
    int BackCutCount = 3;
    int ForwardCutCount = 2;

    /// Marks the slices that a cut into `part` takes off, and returns them; none if that one is cut already.
    std::vector<int> Cut(std::vector<bool>& isCut, int part) const;
};
BOOST_DESCRIBE_STRUCT(CutSettings, (), (BackCutCount, ForwardCutCount))

/// A stage of a level.
struct StateInfo {
    float StateLength = 0;
    float Speed = 0;
    int SoftBlockerRate = 0;
    int HardBlockerRate = 0;
};
BOOST_DESCRIBE_STRUCT(StateInfo, (), (StateLength, Speed, SoftBlockerRate, HardBlockerRate))
REQUIRED(StateInfo, StateLength, Speed)

struct LevelData : LevelDifficultyInfo {
    float SpeedChangeTime = 1;
    float PartReward = 1;
    int LoseReward = 0;  ///< of the score, for a run that doesn't reach the finish
    std::vector<VegetableType> Vegetables;
    int BonusRate = 0;
    GiftInfo Gift;
    std::vector<StateInfo> Stages;

    float GetTotalLength() const;
    /// The stage at this distance. The last one goes on for ever.
    int GetStateIndex(float length) const;
};
BOOST_DESCRIBE_STRUCT(LevelData, (LevelDifficultyInfo),
                      (SpeedChangeTime, PartReward, LoseReward, Vegetables, BonusRate))

/// What holds for all levels.
struct Tuning {
    KnifeSettings Knife;
    ComboSettings Combo;
    CutSettings Cut;
    std::vector<ElementShape> Shapes;
};

}  // namespace game::slice
