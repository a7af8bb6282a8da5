#pragma once

#include <cstdint>
#include <string_view>

namespace qs::script_rendering {

// The hash that scene files store in place of a name. Names are ASCII.
constexpr std::uint32_t StringHash(std::string_view name) {
  std::uint32_t hash = 5381;
  for (const char each : name) hash = hash * 33 + static_cast<unsigned char>(each);
  return hash * 33;
}

}  // namespace qs::script_rendering
