#pragma once

#include <string>
#include <typeinfo>

namespace platform {

// The name of a class without its namespaces, as templates and messages use it.
std::string ClassName(const std::type_info& type);

}  // namespace platform
