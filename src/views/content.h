#pragma once

namespace views {

// Reads from the built content what the stage shows and plays, the templates and the texts.
void LoadContent();

}  // namespace views
