#include "game/farm/visuals/QualityManager.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {

COMPONENT(QualityControl)

namespace {

const LuaRegistrator qualityFunctions([](Script& script) {
    static const Ref<QualityManager>& quality = QualityManager::instance;
    script.Register("increase_quality_level", [] { quality->SetLevel(quality->Level() + 1); });
    script.Register("decrease_quality_level", [] { quality->SetLevel(quality->Level() - 1); });
    script.Register("enable_quality_grass", [] { quality->EnableItemsByTag(cfg::QualityTag::Grass); });
    script.Register("disable_quality_grass", [] { quality->DisableItemsByTag(cfg::QualityTag::Grass); });
});

}  // namespace

void QualityControl::Created() {
    if (QualityManager::instance)
        QualityManager::instance->RegisterItem(this);
}

std::optional<int> QualityManager::LevelFor(int megabytes, int processors) {
    std::optional<int> level;
    for (const cfg::QualityData& data : DB::QualitySettings().Levels) {
        if (megabytes >= std::max(data.MinSystemMemorySize, data.MinGraphicMemorySize) &&
            processors >= data.MinProcessorCount)
            level = data.Level;
    }
    return level;
}

void QualityManager::DetectQualityLevel() {
    SetLevel(LevelFor(Device::MemoryMegabytes(), Device::ProcessorCount()).value_or(_level));
}

void QualityManager::SetLevel(int level) {
    constexpr Quality Levels[] = {Qualities::Plain, Qualities::Fast, Qualities::Best};
    _level = std::clamp<int>(level, 0, std::size(Levels) - 1);
    Renderer::LimitQuality(Levels[_level]);
}

void QualityManager::RegisterItem(QualityControl* item) {
    _registered.emplace_back(item);
    if (_disabledTags.Has(item->Tag()))
        item->GetNode()->SetActive(false);
}

void QualityManager::EnableItemsByTag(cfg::QualityTag tag) {
    _disabledTags.Bits &= ~static_cast<uint32_t>(tag);
    SwitchItems();
}

void QualityManager::DisableItemsByTag(cfg::QualityTag tag) {
    _disabledTags.Bits |= static_cast<uint32_t>(tag);
    SwitchItems();
}

void QualityManager::SwitchItems() {
    std::erase(_registered, nullptr);
    for (QualityControl* item : _registered)
        item->GetNode()->SetActive(!_disabledTags.Has(item->Tag()));
}

}  // namespace game
