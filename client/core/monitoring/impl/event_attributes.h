#pragma once

#include "base/json.h"

namespace qs::monitoring {

// The attributes as the vendor takes them: none without a name or a value, and no text longer than so many UTF-16
// units. The rest of one goes on under "name 1", "name 2". Throws ArgumentException when two end up under one name.
JsonObject ToEventAttributes(const JsonObject& attributes, int maxLength);

}  // namespace qs::monitoring
