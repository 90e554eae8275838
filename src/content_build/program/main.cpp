#include <exception>
#include <filesystem>
#include <iostream>

#include "content_build/art.h"
#include "content_build/sounds.h"

namespace {

namespace fs = std::filesystem;

// What needs no work is used where it lies.
void LinkTheRest(const fs::path& content, const fs::path& built) {
    for (const auto& entry : fs::directory_iterator(content)) {
        fs::path link = built / entry.path().filename();
        if (entry.path().filename() == "art" || entry.path().filename() == "sounds" || fs::exists(link)) continue;
        fs::remove(link);
        fs::create_symlink(fs::absolute(entry.path()), link);
    }
}

}  // namespace

// Makes the content that the game reads from the content that people write. Most is made anew only after a change.
int main(int count, char** arguments) try {
    if (count != 3) {
        std::cerr << "build_content CONTENT BUILT\n";
        return 2;
    }
    const fs::path content = arguments[1], built = arguments[2];
    content_build::BuildArt(content / "art", built / "art");
    content_build::BuildSounds(content / "sounds", built / "sounds");
    LinkTheRest(content, built);
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
