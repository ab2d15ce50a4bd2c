#include "game/fair/slice/SliceGame.h"

#include "engine/assets/Element.h"
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/visuals/Particles.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/farm/shop/UnlockManager.h"

namespace game::slice {
namespace {

/// The length after which the belt's pattern repeats.
constexpr float SlatDistance = 1;
/// Where slices land: before the vegetables' lane.
const Bounds SliceLanding{{-0.9f, 0.1f, -1.55f}, {0.1f, 0.24f, -0.95f}};
/// The surface of the soup, around the pot's node.
const Bounds SoupSurface{{-0.85f, -0.03f, -0.85f}, {0.85f, 0.12f, 0.85f}};

Vec3 AnywhereIn(const Bounds& box) {
    Vec3 point;
    for (int axis = 0; axis < 3; ++axis)
        point[axis] = Random::Shared().Range(box.Min[axis], box.Max[axis]);
    return point;
}

LevelData ReadLevelData(const Element& element) {
    auto level = element.As<LevelData>();
    for (const auto& child : element.Children) {
        if (child->Tag == "Gift")
            level.Gift = child->As<GiftInfo>();
        else
            level.Stages.push_back(child->As<StateInfo>());
    }
    if (level.Stages.empty() || level.Vegetables.empty() || level.Gift.Rates.empty())
        throw element.Error("", "needs vegetables, a <Gift> and a <Stage>");
    return level;
}

}  // namespace

COMPONENT(SliceGame)

bool SliceGame::IsOwnElement(std::string_view tag) const {
    return tag == "Level" || tag == "Knife" || tag == "Combo" || tag == "Cut" || tag == "PlayOn";
}

void SliceGame::ReadOwnElements(const Element& element) {
    for (const auto& child : element.Children) {
        if (child->Tag == "Level")
            _levels.push_back(ReadLevelData(*child));
        else if (child->Tag == "Knife")
            _tuning.Knife = child->As<KnifeSettings>();
        else if (child->Tag == "Combo")
            _tuning.Combo = child->As<ComboSettings>();
        else if (child->Tag == "Cut")
            _tuning.Cut = child->As<CutSettings>();
        else if (child->Tag == "PlayOn")
            _playOnData = child->As<PlayOnPrices>();
    }
    if (_levels.empty() || _playOnData.HardValueMod.empty())
        throw element.Error("", "needs a <Level> and <PlayOn>");
}

void SliceGame::StartNewGame(const InputData& input) {
    for (const Ref<TableElement>& prefab : _prefabs)
        _tuning.Shapes.push_back(prefab->GetShape());
    Table& table = _run.emplace(GetLevelInfo(_levels, input), _tuning).GetTable();

    table.OnPlaced.Add(this, [this](const TableItem& item) {
        _views.emplace_back(TakeView(item.ShapeIndex))->GetNode()->SetLocalPosition(Axis::Right * item.Start);
    });
    table.OnRemoved.Add(this, [this](const TableItem& item) {
        _views.front()->ResetParts();
        _pool.Release(_views.front(), item.ShapeIndex);
        _views.pop_front();
    });
    _run->Score.OnValueChange.Add(this, [this](float score) { Score.Set(score); });
    _run->StageIndex.OnValueChange.Add(this, [this] { Say("Slice_faster"); });
    _run->State.OnValueChange.Add(this, [this](GameState state) {
        if (state == GameState::GameOver)
            ShowCrash();
        else if (state == GameState::GameComplete)
            StartRoutine(this, ShowComplete());
    });
    _run->OnPartsCut.Add(this, &SliceGame::ShowCut);
    _run->OnStunned.Add(this, &SliceGame::ShowStun);
    _run->OnChopped.Add(this, [] { SoundEngine::PlaySound("minigames_Slice_cut"); });
    _run->OnBonusCollected.Add(this, [this, &table] {
        SoundEngine::PlaySound("minigames_Slice_gift");
        WinTokens(table.Level().Gift.Draw(), PixelOverKnife());
    });

    table.GenerateLevel();
    ShowTable();
}

void SliceGame::PlayOn(int /*playOnIndex*/) {
    _run->PlayOn();
}

void SliceGame::SaveAnalyticsData() {
    UnlockManager& unlocks = *UnlockManager::instance;
    unlocks.SaveMiniGameState("SliceSoftBoardHitAmount", _run->SoftBlockerHitAmount());
    unlocks.SaveMiniGameState("SliceHardBoardHitAmount", _run->HardBlockerHitAmount());
    unlocks.SaveMiniGameState("SliceWin", _run->HardBlockerHitAmount() == 0);
}

void SliceGame::Update(float deltaTime) {
    const bool isHolding = _tapCatcher->TakeHolding();
    if (!_run || IsPaused.Value() || _run->State.Value() != GameState::Playing)
        return;
    _run->Advance(deltaTime, isHolding);
    ShowTable();
}

TableElement* SliceGame::TakeView(int shapeIndex) {
    return _pool.Get(shapeIndex, true, shapeIndex);
}

void SliceGame::ShowTable() {
    const float length = _run->GetTable().Length();
    _levelHolder->SetLocalPosition(Axis::Right * -length);
    _belt->SetLocalPosition(Axis::Right * -std::fmod(length, SlatDistance));
    _knife->SetLocalEuler(Axis::Right * _run->GetKnife().Angle());
    _dizziness->GetNode()->SetActive(_run->GetKnife().IsStunned());
    _gauges->Show(*_run);
}

void SliceGame::ShowCut(const TableItem& item, const std::vector<int>& parts) {
    const auto& items = _run->GetTable().Items();
    TableElement& view = *_views[std::ranges::find(items, item.Start, &TableItem::Start) - items.begin()];
    for (const int part : parts)
        view.Toss(part, AnywhereIn(SliceLanding), Random::Shared().Range(0.4f, 1.1f), 0.45f);
    _juice->Colors = {view.Juice};
    _juice->Play();
    SoundEngine::PlaySound("minigames_Slice_crunch");
}

void SliceGame::ShowStun() {
    SoundEngine::PlaySound("minigames_Slice_soft");
    Say("Slice_stunned");
}

void SliceGame::ShowCrash() {
    SoundEngine::PlaySound("minigames_Slice_hard");
    _sparks->Play();
    ShakeRotation(this, _camera->GetNode(), Vec3(0.8f), 0.4f);
    ShakeRotation(this, _knife->Children().front(), Vec3(2, 7, 12), 1.2f, 24);
    const std::vector price{std::to_string(100 - _run->GetTable().Level().LoseReward)};
    Say("Slice_blunt", price);
    OfferPlayOn({.Title = "Slice_blunt",
                 .Picture = "Signs/knife",
                 .Gain = LocalizationEngine::GetTerm("Slice_new_knife"),
                 .Cost = _playOnData.GetCost(PlayOnCount()),
                 .TitleParameters = price},
                1.5f);
}

Routine SliceGame::ShowComplete() {
    ShowScore(4.5f);
    SoundEngine::PlaySound("minigames_Slice_finish");
    Say("Slice_finished");
    _confetti->Play();
    TweenLocalRotation(this, _knife, FromEuler({95, 0, 0}), 0.5f).With(Ease::OutBack);
    co_await Seconds(0.8f);

    TweenPosition(this, _cameraRig, _pot->Position(), 1).With(Ease::InOutSine);
    TweenLocalPosition(this, _camera->GetNode(), Coordinate::Z, -9.5f, 2.5f).With(Ease::InOutSine);
    StartRoutine(this, FillPot());
}

Routine SliceGame::FillPot() {
    const Vec3 overPot = _pot->Position() + Axis::Up * 7.0f;
    for (int index = 0; index < std::ssize(_prefabs); ++index) {
        const ElementShape& shape = _tuning.Shapes[index];
        if (shape.ElementType != TableElementType::Vegetable ||
            !std::ranges::count(_run->GetTable().Level().Vegetables, shape.Vegetable))
            continue;
        co_await Seconds(0.45f);
        TableElement* vegetable = TakeView(index);
        vegetable->GetNode()->SetLocalScale(Vec3(0.7f));
        vegetable->GetNode()->SetPosition(overPot);
        for (int part = 0; part < shape.PartsCount; ++part)
            vegetable->Toss(part, _pot->Position() + AnywhereIn(SoupSurface), 2.5f, 0.6f + 0.06f * part);
        SoundEngine::PlaySound("minigames_Slice_plop");
    }
}

void SliceGame::Say(std::string_view term, std::vector<std::string> parameters) {
    ShowNotice(term, PixelOverKnife(), std::move(parameters));
}

Vec2 SliceGame::PixelOverKnife() const {
    return Vec2(_camera->WorldToScreen({1.5f, 2.4f, 0}));
}

}  // namespace game::slice
