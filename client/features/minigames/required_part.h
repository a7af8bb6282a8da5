#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/exception.h"

namespace qs::minigames {

// The event server describes an event in full, so a missing part is an error. These throw it.
template <class T>
const T& Require(const std::shared_ptr<T>& part, std::string_view name) {
  if (!part) throw Exception("The event has no " + std::string(name) + ".");
  return *part;
}

template <class T>
const T& RequireFirst(const std::vector<std::shared_ptr<T>>& parts, std::string_view name) {
  return Require(parts.empty() ? nullptr : parts.front(), name);
}

}  // namespace qs::minigames
