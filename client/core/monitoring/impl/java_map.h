#pragma once

#include <optional>
#include <string>

#include "base/json.h"
#include "engine/native/java_value.h"

namespace qs::monitoring {

// Converts attributes for the vendor: strings, and numbers of a single type. Any other value is logged and sent as 0.
JavaValue DictionaryToHashMap(const std::optional<JsonObject>& attributes);

// For log lines: "True", "10", or the text itself.
std::string AttributeText(const Json& value);

}  // namespace qs::monitoring
