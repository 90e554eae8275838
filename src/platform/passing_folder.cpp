#include "platform/passing_folder.h"

#include <stdlib.h>

#include <stdexcept>
#include <string>

namespace platform {

PassingFolder::PassingFolder(const std::filesystem::path& place) {
    std::string name = place / "garden.XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("there is no place for a folder in " + place.string());
    assign(name);
}

PassingFolder::~PassingFolder() {
    std::error_code isLeft;
    std::filesystem::remove_all(*this, isLeft);
}

}  // namespace platform
