/*
 * Loads the built content from one folder, step by step. The components are made known before the
 * templates that use their words are read, and the texts are read before a language is chosen.
 */
#include "views/content.h"

#include "platform/files.h"
#include "platform/stage/content.h"
#include "platform/templates.h"
#include "views/components.h"
#include "views/text_files.h"

namespace views {

void LoadContent() {
    const platform::Files::Path folder = platform::Files::ContentFolder();
    stage::LoadContent(folder);
    AddComponents();
    platform::Templates::ReadFolder(folder / "templates");
    TextFiles::Read(folder / "texts");
    TextFiles::Speak("en");
}

}  // namespace views
