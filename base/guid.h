#pragma once

#include <string>

namespace qs {

// Returns a random GUID in lower case: "3f2504e0-4f89-41d3-9a0c-0305e82c3301".
std::string NewGuid();

}  // namespace qs
