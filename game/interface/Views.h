#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/scene/Template.h"
#include "game/Game.h"

/// Makes elements of the interface from the templates below "UI/". What is missing or of another class is logged.
namespace game::Views {

/// The name that the class's `COMPONENT` line gives it. Throws if it has none.
std::string_view ClassName(const std::type_info& type);

inline std::string GetUIPath(std::string_view name) {
    return "UI/" + std::string(name);
}

template <class T>
Ref<T> Create(std::string_view name, Node* parent) {
    T* view = Instantiate<T>(GetUIPath(name), parent);
    if (view)
        view->Preload();
    return view;
}

/// Makes a view when its template has been loaded. `onCreate` is given null if the view cannot be made, or if its
/// parent has gone meanwhile.
template <class T>
void CreateAsync(const Object* owner, std::string_view name, Node* parent, std::function<void(T*)> onCreate) {
    LoadAsync<Template>(owner, GetUIPath(name),
                        [=, name = std::string(name), home = Ref(parent)](Asset<Template> loaded) {
                            T* view = loaded && (home || !parent) ? Create<T>(name, home) : nullptr;
                            if (onCreate)
                                onCreate(view);
                        });
}

}  // namespace game::Views
