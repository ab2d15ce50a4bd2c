#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct UiSettings : Data {
    std::string Id;
    Embedded<Vector> ButtonScaleDown;                ///< scale of a pressed button
    float ButtonShowTime = 0;                        ///< seconds: buttons of talks and offers fade in
    float ButtonScaleTime = 0;                       ///< seconds: released button springs back
    DataReference<Sfx> ButtonTapSound;               ///< sound of a tap on a button
    float WindowAnimationTime = 0;                   ///< seconds: base time of level-up window and skin menu slides
    float WindowOpenAnimationTime = 0;               ///< seconds: popup fade; windows and blur take half
    float WindowCloseAnimationTime = 0;              ///< seconds: pause before quest rewards fly or a skin menu reopens
    float PopupOpenFadeTime = 0;                     ///< seconds: small popups and panels fade in
    float PopupCloseFadeTime = 0;                    ///< seconds: small popups fade out, pages cross-fade
    float PopupOpenScaleTime = 0;                    ///< seconds: sale popup grows, timer orb parts scale
    float PopupCloseScaleTime = 0;                   ///< seconds: sale popup shrinks
    float InventoryItemIconAppearanceTime = 0;       ///< seconds: storage icon fades in once loaded
    float PortraitItemImageAppearanceTime = 0;       ///< seconds: profile portrait fades in once loaded
    float InventoryItemCountTextAppearanceTime = 0;  ///< seconds: storage count fades in with its icon
    std::string ClearTextColor;                      ///< colour code: worker counter below the limit
    std::string DefaultTextColor;                    ///< colour code: ordinary text
    std::string RedTextColor;                        ///< colour code: not enough
    std::string GreenTextColor;                      ///< colour code: enough, on order stickers
    std::string ShopGreenTextColor;                  ///< colour code: affordable bonus caption on shop cards
    std::string RatingDiffGreenColor;                ///< colour code: rating gained by a building upgrade
    float LongTapTime = 0;                           ///< seconds until a press on a farm object is long
    float BuildingPickUpTime = 0;                    ///< seconds: picked-up building rises
    float BuildingDropTime = 0;                      ///< seconds: dropped building sinks
    float PreviewBuildingFocusVerticalOffset = 0;    ///< added to x and z of the camera's look-at point
    float ResourceDropAnimationTime = 0;             ///< seconds: dropped resource icon moves and fades
    float ResourceDropDistance = 0;                  ///< units that the dropped resource icon moves down
    Unread<float> CompletedQuestWindowOpeningDelay;
    Unread<float> CompletedQuestCutSceneOpeningDelay;
    Unread<float> QuestAppearanceDelay;
    TextKey HoursShortLocale;                  ///< short hours caption of the truck timer
    TextKey MinutesShortLocale;                ///< short minutes caption of the truck timer
    TextKey SecondsShortLocale;                ///< short seconds caption of the truck timer
    TextKey DaysLocaleNoPoint;                 ///< unit for days in durations
    TextKey HoursLocaleNoPoint;                ///< unit for hours in durations
    TextKey MinutesLocaleNoPoint;              ///< unit for minutes in durations
    TextKey SecondsLocaleNoPoint;              ///< unit for seconds in durations
    float ScrollItemSeeDuration = 0;           ///< seconds in view until a list entry counts as seen
    float TooltipAnimationTime = 0;            ///< seconds: farm tooltip rises and fades in
    int TooltipAnimationDistance = 0;          ///< units that the farm tooltip rises
    float TooltipAnimationDelay = 0;           ///< seconds the farm tooltip stays
    std::vector<StringElement> CheeringTexts;  ///< texts over a completed order board; String holds the text key
    Embedded<RangeNumber> TimersZoomRange;     ///< zoom band (0 far, 1 near) in which timer orbs show
};
BOOST_DESCRIBE_STRUCT(UiSettings, (),
                      (Id, ButtonScaleDown, ButtonShowTime, ButtonScaleTime, ButtonTapSound, WindowAnimationTime,
                       WindowOpenAnimationTime, WindowCloseAnimationTime, PopupOpenFadeTime, PopupCloseFadeTime,
                       PopupOpenScaleTime, PopupCloseScaleTime, InventoryItemIconAppearanceTime,
                       PortraitItemImageAppearanceTime, InventoryItemCountTextAppearanceTime, ClearTextColor,
                       DefaultTextColor, RedTextColor, GreenTextColor, ShopGreenTextColor, RatingDiffGreenColor,
                       LongTapTime, BuildingPickUpTime, BuildingDropTime, PreviewBuildingFocusVerticalOffset,
                       ResourceDropAnimationTime, ResourceDropDistance, CompletedQuestWindowOpeningDelay,
                       CompletedQuestCutSceneOpeningDelay, QuestAppearanceDelay, HoursShortLocale, MinutesShortLocale,
                       SecondsShortLocale, DaysLocaleNoPoint, HoursLocaleNoPoint, MinutesLocaleNoPoint,
                       SecondsLocaleNoPoint, ScrollItemSeeDuration, TooltipAnimationTime, TooltipAnimationDistance,
                       TooltipAnimationDelay, CheeringTexts, TimersZoomRange))
REQUIRED(UiSettings, Id, ButtonScaleDown, ButtonShowTime, ButtonScaleTime, ButtonTapSound, WindowAnimationTime,
         WindowOpenAnimationTime, WindowCloseAnimationTime, PopupOpenFadeTime, PopupCloseFadeTime, PopupOpenScaleTime,
         PopupCloseScaleTime, InventoryItemIconAppearanceTime, PortraitItemImageAppearanceTime,
         InventoryItemCountTextAppearanceTime, ClearTextColor, DefaultTextColor, RedTextColor, GreenTextColor,
         ShopGreenTextColor, RatingDiffGreenColor, LongTapTime, BuildingPickUpTime, BuildingDropTime,
         PreviewBuildingFocusVerticalOffset, ResourceDropAnimationTime, ResourceDropDistance,
         CompletedQuestWindowOpeningDelay, CompletedQuestCutSceneOpeningDelay, QuestAppearanceDelay, HoursShortLocale,
         MinutesShortLocale, SecondsShortLocale, DaysLocaleNoPoint, HoursLocaleNoPoint, MinutesLocaleNoPoint,
         SecondsLocaleNoPoint, ScrollItemSeeDuration, TooltipAnimationTime, TooltipAnimationDistance,
         TooltipAnimationDelay, CheeringTexts, TimersZoomRange)

struct CameraSettings : Data {
    std::string Id;
    int SpeedMove = 0;     ///< glide rate of the camera per second
    float DefaultFov = 0;  ///< field of view in degrees
    Unread<float> DefaultZoomFactor;
    Embedded<RangeNumber> ZoomFactorRange;        ///< zoom factor: Min nearest, Max farthest view
    std::vector<NotificationType> FocusPriority;  ///< what the camera looks for after loading, in order
};
BOOST_DESCRIBE_STRUCT(CameraSettings, (),
                      (Id, SpeedMove, DefaultFov, DefaultZoomFactor, ZoomFactorRange, FocusPriority))
REQUIRED(CameraSettings, Id, SpeedMove, DefaultFov, DefaultZoomFactor, ZoomFactorRange, FocusPriority)

enum class QualityTag { None, Grass };
BOOST_DESCRIBE_ENUM(QualityTag, None, Grass)

struct QualityData : Data {
    std::string Id;
    int Level = 0;                 ///< graphics quality level to choose
    int MinSystemMemorySize = 0;   ///< least memory in megabytes
    int MinGraphicMemorySize = 0;  ///< least graphics memory in megabytes
    int MinProcessorCount = 0;     ///< least number of processors
    Unread<Flags<QualityTag>> DisabledQualityTags;
};
BOOST_DESCRIBE_STRUCT(QualityData, (),
                      (Id, Level, MinSystemMemorySize, MinGraphicMemorySize, MinProcessorCount, DisabledQualityTags))
REQUIRED(QualityData, Id, Level, MinSystemMemorySize, MinGraphicMemorySize, MinProcessorCount, DisabledQualityTags)

struct QualitySettings : Data {
    std::string Id;
    std::vector<QualityData> Levels;  ///< quality levels; the last one the device meets wins
};
BOOST_DESCRIBE_STRUCT(QualitySettings, (), (Id, Levels))
REQUIRED(QualitySettings, Id, Levels)

}  // namespace cfg
