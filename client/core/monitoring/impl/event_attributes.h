#pragma once

#include "base/json.h"

namespace qs::monitoring {

// Converts attributes for the vendor: drops those with an empty name, replaces empty values with "No value", and splits
// strings longer than maxLength UTF-16 units into "name", "name 1", "name 2". Throws ArgumentException if two
// attributes end up with the same name.
JsonObject ToEventAttributes(const JsonObject& attributes, int maxLength);

}  // namespace qs::monitoring
