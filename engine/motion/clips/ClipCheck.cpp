/*
 * Gathers problems in clips as text instead of stopping at the first one. Each file is only
 * decoded, so a broken one yields its first error and the rest are still tried; a template is
 * built into nodes, whose players then check themselves.
 */
#include "engine/motion/clips/ClipCheck.h"

#include "engine/motion/clips/Animated.h"
#include "engine/scene/NodeBuilder.h"
#include "engine/scene/Template.h"

namespace engine {

std::vector<std::string> CheckClipFiles() {
    std::vector<std::string> problems;
    for (const std::string& path : Files::List(Clip::Folder, ".xml")) {
        try {
            Clip::Decode(*Files::Find(path));
        } catch (const ContentError& error) {
            problems.emplace_back(error.what());
        }
    }
    return problems;
}

std::vector<std::string> CheckClipsOf(const Template& content) {
    std::vector<std::string> problems, toldByTemplate;
    const std::unique_ptr<Node> root = NodeBuilder::Build(std::make_shared<Element>(content.Root()), toldByTemplate);
    for (const Animated* animated : root->GetAllBelow<Animated>(Search::All))
        animated->Check(problems);
    return problems;
}

}  // namespace engine
