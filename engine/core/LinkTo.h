#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <typeindex>
#include <utility>

namespace engine {

// What links lead to, by a path, a name or a key. To hold a link, no more need be known of it.
class Graphic;
class Template;
class Texture;
struct Look;
struct SoundClip;
struct TextStyle;
namespace Terms {
struct Entry;
}

/// While one of these lives, each `LinkTo` that is read must lead somewhere. In play there is none: no start looks for
/// files that it doesn't need, and a link that leads nowhere shows when it is followed.
class LinkCheck {
public:
    /// Throws a ContentError for a name that leads nowhere.
    using Follow = std::function<void(std::string_view name)>;

    LinkCheck() : _outer(std::exchange(_current, this)) {}
    ~LinkCheck() { _current = _outer; }
    LinkCheck(const LinkCheck&) = delete;
    LinkCheck& operator=(const LinkCheck&) = delete;

    /// Says how a `Link`, like `LinkTo<Texture>`, is followed.
    template <class Link>
    void Add(Follow follow) {
        _ways[typeid(Link)] = std::move(follow);
    }

    static void Expect(const std::type_info& link, std::string_view name) {
        if (_current)
            _current->_ways.at(link)(name);
    }

private:
    static inline LinkCheck* _current = nullptr;

    LinkCheck* _outer;
    std::map<std::type_index, Follow> _ways;
};

/// The name by which a content file points to a T elsewhere: an asset's path, a text's key, a look.
template <class T>
struct LinkTo : std::string {
    using std::string::basic_string;
    using std::string::operator=;
    LinkTo(std::string name) : std::string(std::move(name)) {}
};

template <class T>
void Parse(std::string_view name, LinkTo<T>& link) {
    if (!name.empty())
        LinkCheck::Expect(typeid(LinkTo<T>), name);
    link = name;
}

}  // namespace engine
