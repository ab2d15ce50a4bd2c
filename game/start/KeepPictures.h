#pragma once

namespace engine {
class Object;
}

namespace game {

/// Keeps the pictures of models from one start to the next. At the first start it draws in the background what is to be
/// seen of people and goods, one after the other, for as long as its owner lives: nobody has to wait for them later.
void KeepPictures(const engine::Object* owner);

}  // namespace game
