#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/BaseManager.h"

namespace game {

/// Makes its node one of the ornaments that `QualityManager` can switch off.
class QualityControl : public Component {
public:
    cfg::QualityTag Tag() const { return _tag; }

private:
    void Created() override;

    cfg::QualityTag _tag = cfg::QualityTag::None;

    BOOST_DESCRIBE_CLASS(QualityControl, (Component), (), (), (_tag))
};

/// Keeps the picture within what the machine's memory and processors allow, and switches ornaments by their tag.
class QualityManager : public BaseManager<QualityManager> {
public:
    void Initialize(PlayerState& /*state*/) override { DetectQualityLevel(); }

    /// The last of the configured levels whose minimums the machine meets. Graphics memory can't be asked for, and
    /// counts as shared with the system, as it is on phones.
    static std::optional<int> LevelFor(int megabytes, int processors);
    void DetectQualityLevel();
    int Level() const { return _level; }
    /// Level 0 is the plainest picture. A level beyond either end counts as that end.
    void SetLevel(int level);

    void RegisterItem(QualityControl* item);
    void EnableItemsByTag(cfg::QualityTag tag);
    void DisableItemsByTag(cfg::QualityTag tag);

private:
    void SwitchItems();

    int _level = 2;
    std::vector<Ref<QualityControl>> _registered;
    cfg::Flags<cfg::QualityTag> _disabledTags;
};

}  // namespace game
