#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <string>

namespace {

// Tests run side by side: each program gets a folder of its own from testing::TempDir(), and a data folder in it.
class TemporaryFolder {
public:
    TemporaryFolder() {
        if (!mkdtemp(name.data())) std::abort();
        setenv("TEST_TMPDIR", name.c_str(), 1);
        setenv("XDG_DATA_HOME", name.c_str(), 1);
    }
    ~TemporaryFolder() {
        std::error_code ignored;
        if (getpid() == owner) std::filesystem::remove_all(name, ignored);  // not when a forked child ends
    }

private:
    std::string name = std::filesystem::temp_directory_path() / "match3_test.XXXXXX";
    pid_t owner = getpid();
} temporaryFolder;

}  // namespace
