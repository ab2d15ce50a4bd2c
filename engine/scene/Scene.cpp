/*
 * Keeps the loaded scenes in one list, in loading order, and the lasting scene apart from it.
 * Loading gets the template first, then adds an empty scene and launches the children of the
 * template's root into it, so hooks that run meanwhile already find the scene in the list.
 */
#include "engine/scene/Scene.h"

#include <algorithm>

#include "engine/core/Errors.h"
#include "engine/scene/NodeBuilder.h"
#include "engine/scene/Template.h"

namespace engine {
namespace {

Own<Scene> lasting;
std::vector<Own<Scene>> loaded;
Ref<Scene> active;

Asset<Template> LoadContent(std::string_view name) {
    Asset<Template> content = engine::Load<Template>(fmt::format("scenes/{}", name));
    if (!content)
        throw ContentError("The scene '{}' cannot be loaded", name);
    return content;
}

Scene& AddScene(std::string_view name) {
    return *loaded.emplace_back(Make<Scene>(std::string(name)));
}

}  // namespace

Scene& Scene::Load(std::string_view name) {
    LoadContent(name);  // what is there stays if the new one is broken
    loaded.clear();
    return LoadBeside(name);
}

Scene& Scene::LoadBeside(std::string_view name) {
    const Asset<Template> content = LoadContent(name);
    Scene& scene = AddScene(name);
    NodeBuilder::LaunchChildren(content->Build(), scene.Top());
    return scene;
}

Scene* Scene::Find(std::string_view name) {
    const auto found = std::ranges::find_if(loaded, [&](const Own<Scene>& scene) { return scene->Name() == name; });
    return found == loaded.end() ? nullptr : found->Get();
}

Scene& Scene::Active() {
    // Once the active scene is unloaded, the next call picks the first loaded one, or makes an
    // empty scene if none is left.
    if (!active || !active->IsAlive())
        active = loaded.empty() ? &AddScene("Untitled") : loaded.front().Get();
    return *active;
}

Scene& Scene::Lasting() {
    if (!lasting)
        lasting = Make<Scene>("Lasting");
    return *lasting;
}

std::vector<Scene*> Scene::All() {
    std::vector<Scene*> all{&Lasting()};
    for (const Own<Scene>& scene : loaded)
        all.push_back(scene.Get());
    return all;
}

void Scene::UnloadAll() {
    loaded.clear();
    lasting.Reset();
}

Scene::Scene(std::string name) : _top(new Node(std::move(name))) {
    // The top has no parent to take its activity from, so it is switched on by hand for the roots
    // to inherit.
    _top->_isScene = true;
    _top->_activeInTree = true;
}

void Scene::Unload() {
    // The lasting scene is not in this list, so nothing happens to it.
    std::erase_if(loaded, [this](const Own<Scene>& scene) { return scene.Get() == this; });
}

void Scene::CollectParts(std::vector<Object*>& parts) {
    parts.push_back(_top.get());
    _top->CollectParts(parts);
}

Node* FindNode(std::string_view path) {
    const std::string_view name = path.substr(0, path.find('/'));
    Node* found = nullptr;
    const auto keepLooking = [&](Node& node) {
        if (node.Name() == name)
            found = name == path ? &node : node.Find(path.substr(name.size() + 1));
        // An inactive match is dropped and the walk goes on: for "Door/Bell", a Door whose Bell is
        // missing or inactive is passed over for the next Door.
        if (found && !found->IsActiveInTree())
            found = nullptr;
        return !found;
    };
    for (const Scene* scene : Scene::All()) {
        for (const Node* root : scene->Roots()) {
            if (!root->Walk(Search::Active, keepLooking))
                return found;
        }
    }
    return nullptr;
}

}  // namespace engine
