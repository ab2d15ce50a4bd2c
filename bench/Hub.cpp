#include <vector>

#include "bench/Bench.h"
#include "engine/app/Frame.h"
#include "game/core/EventAggregator.h"
#include "game/start/Session.h"

namespace bench {
namespace {

using namespace game;

struct Listener : Object {
    void Hear(float value) { Sum += value; }
    float Sum = 0;
};

const Measurement hub("hub", [] {
    const Session session;
    EventAggregator& events = *EventAggregator::instance;

    std::vector<Listener> few(20);
    for (Listener& listener : few)
        events.OnCameraForceZoom.Add(&listener, &Listener::Hear);
    Report("hub: raise with 20 handlers", Microseconds([&] { events.HandleCameraForceZoom(1); }), "us");

    std::vector<Listener> many(1000);
    for (Listener& listener : many)
        events.OnFrameTick.Add(&listener, &Listener::Hear);
    Report("hub: frame with 1000 tick subscribers", Microseconds([] { RunFrame(1.0f / 60); }), "us");
});

}  // namespace
}  // namespace bench
