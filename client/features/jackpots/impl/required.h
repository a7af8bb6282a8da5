#pragma once

#include <string>

#include "base/exception.h"

namespace qs::jackpots {

// Dereferences a record or an optional list from the backend. Throws if the backend left it out.
template <class Member>
const auto& Required(const Member& member, const char* name) {
  if (!member) throw FormatException(std::string("The jackpot data has no ") + name);
  return *member;
}

}  // namespace qs::jackpots
