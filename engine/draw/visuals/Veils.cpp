#include "engine/draw/visuals/Veils.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"

namespace engine {

COMPONENT(Backdrop)
COMPONENT(Spotlight)

const Backdrop* Backdrop::Current() {
    return Roster<Backdrop>::Latest();
}

void Backdrop::Freeze() {
    static int freezes = 0;
    _freezeNumber = ++freezes;
}

void Backdrop::Enabled() {
    Roster<Backdrop>::Join(this);
}

void Backdrop::Disabled() {
    Roster<Backdrop>::Leave(this);
}

const Spotlight* Spotlight::Current() {
    return Roster<Spotlight>::Latest();
}

void Spotlight::Enabled() {
    Roster<Spotlight>::Join(this);
}

void Spotlight::Disabled() {
    Roster<Spotlight>::Leave(this);
}

}  // namespace engine
