#include "meta/story/story_views.h"


void meta::AddStory() {}
