/*
 * Compiles the schema builders of interface, camera, quality, sound and project documents, one
 * explicit instantiation for each type, so that other code can link to them without seeing the
 * template's body.
 */
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Project.h"
#include "game/configuration/documents/Sounds.h"
#include "game/configuration/schemas/SchemaBuilder.h"

namespace cfg {

template Schema BuildSchema<UiSettings>();
template Schema BuildSchema<CameraSettings>();
template Schema BuildSchema<QualityData>();
template Schema BuildSchema<QualitySettings>();

template Schema BuildSchema<Sfx>();
template Schema BuildSchema<Music>();

template Schema BuildSchema<AliasItem>();
template Schema BuildSchema<Aliases>();
template Schema BuildSchema<ProjectSettings>();

}  // namespace cfg
