/*
 * Turns the type's mangled runtime name into a bare class name.
 */
#include "platform/class_name.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace platform {

std::string ClassName(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&std::free)> plain(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                            &std::free);
    const std::string whole = plain ? plain.get() : type.name();
    // Without a colon rfind gives npos, and npos + 1 wraps to 0, which keeps the whole name.
    return whole.substr(whole.rfind(':') + 1);
}

}  // namespace platform
