#pragma once

#include <optional>
#include <string>

#include "base/json.h"
#include "engine/native/java_value.h"

namespace qs::monitoring {

// The attributes as the vendor takes them: texts, and numbers of one type. What is neither counts as 0, which the log
// tells.
JavaValue DictionaryToHashMap(const std::optional<JsonObject>& attributes);

// For log lines: "True", "10", or the text itself.
std::string AttributeText(const Json& value);

}  // namespace qs::monitoring
