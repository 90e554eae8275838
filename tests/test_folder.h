#pragma once

#include "platform/passing_folder.h"

// A new folder for one test, which goes with it.
using TestFolder = platform::PassingFolder;
