#pragma once

#include "engine/core/Callback.h"
#include "game/interface/orbs/OrbKinds.h"

namespace game {

/// Hangs over a town building that has something for the player.
class UIOrbCommunalFakeReady : public UIOrbAbstractForBuilding {
public:
    void SetContent(Callback<> onClick) { OnClick.Add(this, std::move(onClick)); }

    BOOST_DESCRIBE_CLASS(UIOrbCommunalFakeReady, (UIOrbAbstractForBuilding), (), (), ())
};

}  // namespace game
