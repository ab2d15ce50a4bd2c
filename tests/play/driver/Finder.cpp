#include "tests/play/driver/Finder.h"

#include <algorithm>
#include <map>
#include <regex>
#include <stdexcept>

#include <boost/algorithm/string/replace.hpp>
#include <fmt/format.h>

#include "engine/core/Strings.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Pick.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Roster.h"
#include "engine/ui/CanvasWalk.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/UIComponentBase.h"

namespace play::Finder {
namespace {

bool MayBeTapped(const Node& listener) {
    const auto* control = listener.Get<game::UIComponentBase>();
    return (control && control->AlwaysAvailable) || MayClick(listener);
}

/// Something of a node that is on the screen.
struct Patch {
    Node* Place;
    Rect Area;
    std::string Text;
    std::string_view Picture;
};

template <class... Args>
[[noreturn]] void Fail(fmt::format_string<Args...> why, Args&&... args) {
    throw std::runtime_error(fmt::format(why, std::forward<Args>(args)...));
}

std::string ShownText(Graphic& graphic) {
    auto* text = dynamic_cast<Text*>(&graphic);
    return !text ? "" : text->IsPlain() ? text->GetText() : AsRead(text->GetText());
}

/// The id of the good, building or person whose picture it is.
std::string_view ShownPicture(Graphic& graphic) {
    const auto* image = dynamic_cast<Image*>(&graphic);
    if (!image || image->Picture().find("Sprites/Items/") == std::string::npos)
        return {};
    const std::string_view file = std::string_view(image->Picture()).substr(image->Picture().rfind('/') + 1);
    return file.substr(0, file.find('.'));
}

std::vector<Patch> Patches() {
    std::vector<Patch> patches;
    const auto add = [&](Node* node, Rect area, const Rect& clip, std::string text, std::string_view picture = {}) {
        area = Intersection(area, clip);
        if (area.Size().x >= 1 && area.Size().y >= 1)
            patches.push_back({node, area, std::move(text), picture});
    };
    for (const Camera* camera : Camera::All()) {
        for (const Collider* collider : Roster<Collider>::All()) {
            if (collider->IsRunning() && collider->TakesPointer && camera->Shows(*collider->GetNode()))
                add(collider->GetNode(), collider->ScreenArea(*camera), {Vec2(0), Screen::Size()}, "");
        }
    }
    VisitGraphics([&](Graphic& graphic, const PaintState& state) {
        if (state.Opacity * graphic.Alpha() > 0.05f)
            add(graphic.GetNode(), state.ToPixels(state.Area), state.Clip, ShownText(graphic), ShownPicture(graphic));
    });
    return patches;
}

bool IsNamed(const Node& node, std::string_view name) {
    return name.ends_with('*') ? node.Name().starts_with(name.substr(0, name.size() - 1)) : node.Name() == name;
}

bool LiesWithin(const Node* node, std::span<const std::string_view> ancestors) {
    for (; node && !ancestors.empty(); node = node->Parent()) {
        if (IsNamed(*node, ancestors.back()))
            ancestors = ancestors.first(ancestors.size() - 1);
    }
    return ancestors.empty();
}

struct Thing {
    Node* Place;
    Rect Area;
};

/// All that answer to the name and are on the screen, the front-most first.
std::vector<Thing> FindAll(std::string_view name, const std::vector<Patch>& patches = Patches()) {
    const std::vector<std::string_view> steps = Split(name, "/");
    if (steps.empty())
        Fail("a thing needs a name");
    const std::span ancestors(steps.begin(), steps.end() - 1);

    std::vector<Thing> things;
    for (const Patch& patch : std::views::reverse(patches)) {
        for (Node* node = patch.Place; node; node = node->Parent()) {
            const bool says = node == patch.Place && (patch.Text == name || patch.Text == steps.back());
            const bool isWhole = says && patch.Text == name;
            if (!isWhole && !((says || IsNamed(*node, steps.back())) && LiesWithin(node->Parent(), ancestors)))
                continue;
            if (const auto known = std::ranges::find(things, node, &Thing::Place); known != things.end())
                known->Area = Union(known->Area, patch.Area);
            else
                things.push_back({node, patch.Area});
        }
    }
    return things;
}

std::vector<Thing> FindSome(std::string_view name) {
    std::vector<Thing> things = FindAll(name);
    if (things.empty())
        Fail("'{}' is not to be seen", name);
    return things;
}

/// The node that hears of a press on this one.
Node* ListenerOf(Node* node) {
    Node* nearest = nullptr;
    for (Node* listener :
         {NearestHandler<ClickHandler>(node), NearestHandler<PressHandler>(node), NearestHandler<DragHandler>(node)}) {
        if (listener && (!nearest || listener->IsWithin(nearest)))
            nearest = listener;
    }
    return nearest;
}

/// A label lets the pointer through to the button that it lies on.
bool Reaches(Node* hit, const Thing& thing) {
    return hit && (hit->IsWithin(thing.Place) || (ListenerOf(hit) && ListenerOf(hit) == ListenerOf(thing.Place)));
}

Node* FrontAt(Vec2 pixel) {
    const std::vector<Hit> hits = Pick(pixel);
    return hits.empty() ? nullptr : hits.front().Target.Get();
}

std::string TextWithin(const Node* thing, const std::vector<Patch>& patches) {
    std::vector<std::string> texts;
    for (const Patch& patch : patches) {
        if (!patch.Text.empty() && patch.Place->IsWithin(thing))
            texts.push_back(patch.Text);
    }
    return fmt::format("{}", fmt::join(texts, " "));
}

/// The uncovered point that is nearest to the middle of all uncovered ones; else `cover` is what lies in the way.
std::optional<Vec2> UncoveredMiddle(const Thing& thing, Node*& cover) {
    constexpr int Steps = 9;
    std::vector<Vec2> uncovered;
    Vec2 sum(0);
    for (int step = 0; step < Steps * Steps; ++step) {
        const Vec2 share = (Vec2(step % Steps, step / Steps) + 0.5f) / static_cast<float>(Steps);
        const Vec2 point = glm::round(glm::mix(thing.Area.Min, thing.Area.Max, share));
        Node* hit = FrontAt(point);
        if (Reaches(hit, thing)) {
            uncovered.push_back(point);
            sum += point;
        } else if (hit) {
            cover = hit;
        }
    }
    if (uncovered.empty())
        return std::nullopt;
    const Vec2 middle = sum / static_cast<float>(uncovered.size());
    return std::ranges::min(uncovered, {}, [&](Vec2 point) { return glm::distance(point, middle); });
}

}  // namespace

std::string AsRead(std::string text) {
    static const std::regex tags("</?(color|size|b)(=[^>]*)?>");
    if (text.find('<') != std::string::npos)
        text = std::regex_replace(text, tags, "");
    boost::replace_all(text, "\u00A0", " ");
    return text;
}

bool Sees(std::string_view name) {
    return !FindAll(name).empty();
}

Rect AreaOf(std::string_view name) {
    return FindSome(name).front().Area;
}

std::string TextOf(std::string_view name) {
    return TextWithin(FindSome(name).front().Place, Patches());
}

std::vector<Sight> Every(std::string_view name) {
    std::vector<Sight> sights;
    const std::vector<Patch> patches = Patches();
    const std::vector<Thing> things = FindAll(name, patches);
    for (const Thing& thing : std::views::reverse(things)) {
        const Vec2 middle = glm::round(thing.Area.Center());
        Node* hit = FrontAt(middle);
        const auto pictured = std::ranges::find_if(
            patches, [&](const Patch& patch) { return !patch.Picture.empty() && patch.Place->IsWithin(thing.Place); });
        sights.push_back({thing.Place->Name(), TextWithin(thing.Place, patches), middle,
                          Reaches(hit, thing) && ListenerOf(hit) && MayBeTapped(*ListenerOf(hit)),
                          pictured != patches.end() ? std::string(pictured->Picture) : ""});
    }
    return sights;
}

std::vector<Sight> Things() {
    std::vector<Sight> sights;
    std::map<const Node*, size_t> listeners;
    const std::vector<Patch> patches = Patches();
    for (const Patch& patch : std::views::reverse(patches)) {
        Node* listener = ListenerOf(patch.Place);
        if (const auto known = listeners.find(listener); known != listeners.end()) {
            std::string& text = sights[known->second].Text;
            text = patch.Text + (patch.Text.empty() || text.empty() ? "" : " ") + text;
            continue;
        }
        Node* cover = nullptr;
        if (const auto point = listener ? UncoveredMiddle({listener, patch.Area}, cover) : std::nullopt) {
            listeners[listener] = sights.size();
            sights.push_back({listener->Name(), patch.Text, *point, MayBeTapped(*listener)});
        } else if (!patch.Text.empty() && !cover) {
            sights.push_back({patch.Place->Name(), patch.Text, patch.Area.Center()});
        }
    }
    return sights;
}

Vec2 PointOn(std::string_view name, Purpose purpose) {
    Node* cover = nullptr;
    for (const Thing& thing : FindSome(name)) {
        const std::optional<Vec2> point = UncoveredMiddle(thing, cover);
        if (!point)
            continue;
        const Node* listener = ListenerOf(Pick(*point).front().Target);
        if (purpose == Purpose::Click && !listener)
            Fail("'{}' does not listen to the pointer", name);
        if (purpose == Purpose::Click && !MayBeTapped(*listener))
            Fail("'{}' may not be clicked now", name);
        return *point;
    }
    if (cover)
        Fail("'{}' is covered by '{}'", name, cover->Path());
    Fail("'{}' lets the pointer through", name);
}

}  // namespace play::Finder
