#include "meta/story/story_views.h"

#include "meta/story/bubbles/bubbles.h"

void meta::AddStory() { AddBubbles(); }
