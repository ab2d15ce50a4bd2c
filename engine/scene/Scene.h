#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// A set of root nodes that are loaded and unloaded together. Several scenes can be loaded side by side.
class Scene final : public Object {
public:
    /// Unloads all scenes, then loads this one and makes it the active one.
    static Scene& Load(std::string_view name);
    /// Loads the template "scenes/<name>" beside the others: the children of its root become the scene's roots.
    /// Throws a ContentError if it is missing or broken.
    static Scene& LoadBeside(std::string_view name);
    static Scene* Find(std::string_view name);

    /// The scene into which nodes without a parent go. There always is one.
    static Scene& Active();
    /// The scene whose nodes stay when `Load` unloads all others.
    static Scene& Lasting();
    /// All scenes in the order of loading, the lasting one first.
    static std::vector<Scene*> All();
    /// Destroys every node there is, the lasting ones too.
    static void UnloadAll();

    explicit Scene(std::string name);

    const std::string& Name() const { return _top->Name(); }
    const std::vector<Node*>& Roots() const { return _top->Children(); }
    /// The hidden node above the roots: the parent for new roots, and the start for searches.
    Node* Top() const { return _top.get(); }

    void Unload();

private:
    void CollectParts(std::vector<Object*>& parts) override;

    std::unique_ptr<Node> _top;
};

/// The first active node of that name in any scene. "a/b" is the child b of the first such node a that has one.
Node* FindNode(std::string_view path);

/// The first component of a class in any scene.
template <class T>
T* FindAnywhere(Search search = Search::Active) {
    for (const Scene* scene : Scene::All()) {
        if (T* found = scene->Top()->GetBelow<T>(search))
            return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> FindAllAnywhere(Search search = Search::Active) {
    std::vector<T*> all;
    for (const Scene* scene : Scene::All())
        std::ranges::copy(scene->Top()->GetAllBelow<T>(search), std::back_inserter(all));
    return all;
}

}  // namespace engine
