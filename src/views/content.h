#pragma once

namespace views {

// Reads everything that the build has made of content/: what the stage shows and plays, templates and texts.
void LoadContent();

}  // namespace views
