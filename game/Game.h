#pragma once

namespace engine {}

/// The farm game. It is built on the engine throughout, so it calls the engine's things by their short names.
namespace game {
using namespace engine;
}
