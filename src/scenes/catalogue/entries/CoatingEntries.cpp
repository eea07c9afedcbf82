/*
 * Takes a coating's picture from the library object stored under its key.
 */
#include "scenes/catalogue/entries/CoatingEntries.h"
#include "world/items/ModelLibrary.h"

namespace game {

Ref<engine::Texture> CoatingPicture(std::string_view key) { return ModelLibrary::GetInstance()->TryGetObject(key)->texture; }

}
