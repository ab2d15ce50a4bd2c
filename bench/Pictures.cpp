#include "bench/Bench.h"
#include "engine/draw/textures/ModelPicture.h"
#include "engine/draw/textures/Texture.h"
#include "engine/scene/Template.h"

namespace bench {
namespace {

using namespace engine;

/// What a speaker and a card cost when they are drawn for the first time, when they are read again, and when they come
/// onto the screen.
const Measurement pictures("picture", [] {
    for (const auto& [name, path] : {std::pair("portrait", "Faces/Granny/happy"), {"card", "Faces/Granny"}}) {
        const ContentFile file = Files::Find(path, Texture::Extensions).value();
        const Asset<Template> model = Template::Decode(file);
        Report(fmt::format("picture.{}.draw", name), MedianMilliseconds(9, [&] { DrawModelPicture(model->Root()); }),
               "ms");
        const Asset<Texture> kept = Texture::Decode(file);
        Report(fmt::format("picture.{}.read", name), MedianMilliseconds(31, [&] { Texture::Decode(file); }), "ms");
        Report(fmt::format("picture.{}.unpack", name), MedianMilliseconds(31, [&] { kept->Unpacked(); }), "ms");
    }
});

}  // namespace
}  // namespace bench
