#pragma once

namespace gallery {

// A passage of the story from one of its messages on, in its room and after as many choices as it needs.
void OpenPassage(int messageId);

}  // namespace gallery
