/*
 * Loads each kind of content from its folders below the given one.
 */
#include "platform/stage/content.h"

#include "platform/files.h"
#include "platform/stage/clip.h"
#include "platform/stage/particles.h"
#include "platform/stage/sheet.h"
#include "platform/stage/sounds.h"
#include "platform/stage/sprite.h"

namespace stage {

void LoadContent() { LoadContent(platform::Files::ContentFolder()); }

void LoadContent(const std::filesystem::path& folder) {
    // Sprites come first, since ReadTrack looks them up by name while ClipSet::Load reads.
    Sprites::Load(folder / "art");
    Sheet::Load(folder / "sheets");
    Sheet::Load(folder / "art" / "sheets");  // those that the build has made of drawings and clips
    ClipSet::Load(folder / "clips");
    ParticleRecipe::Load(folder / "particles");
    Sounds::Load(folder / "sounds");
}

}  // namespace stage
