#include "game/start/KeepPictures.h"

#include "engine/assets/Files.h"
#include "engine/core/Background.h"
#include "engine/device/Device.h"
#include "engine/draw/textures/ModelPicture.h"
#include "engine/draw/textures/models/KeptPictures.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {
namespace {

void DrawAhead(const Object* owner, std::vector<std::string> paths) {
    if (paths.empty())
        return;
    const std::optional<ContentFile> file = Files::Find(paths.back());
    paths.pop_back();
    Background::Run(
        owner,
        [file] {
            if (file)
                PictureOfModel(Template::Decode(*file)->Root());
        },
        [owner, paths = std::move(paths)] { DrawAhead(owner, paths); });
}

}  // namespace

void KeepPictures(const Object* owner) {
    const std::filesystem::path cache = Device::UserCacheFolder("hollowbeck");
    if (cache.empty())
        return;
    KeptPictures::KeepIn(cache / "pictures");

    // The last comes first: Granny, who shows the player round, and then the others who talk.
    std::vector<std::string> paths;
    for (const char* folder : {"Sprites", "Signs", "Goods", "Faces", "Faces/Granny"})
        std::ranges::copy(Files::List(folder, ".xml"), std::back_inserter(paths));
    DrawAhead(owner, std::move(paths));
}

}  // namespace game
