/*
 * Keeps header lines in a vector and searches it from the front.
 */
#include "engine/net/header_list.h"

#include <algorithm>

#include "base/text.h"

namespace qs {

void HeaderList::Add(std::string name, std::string value) { _headers.emplace_back(std::move(name), std::move(value)); }

void HeaderList::Set(std::string name, std::string value) {
  // With "A: 1" and "a: 2" in the list, setting "A" to 3 leaves one line, which moves to the end.
  std::erase_if(_headers, [&](const Header& each) { return EqualsIgnoreCase(each.first, name); });
  Add(std::move(name), std::move(value));
}

// The pointer is valid only until the list changes.
const std::string* HeaderList::Find(std::string_view name) const {
  const auto found = std::find_if(_headers.begin(), _headers.end(),
                                  [&](const Header& each) { return EqualsIgnoreCase(each.first, name); });
  return found == _headers.end() ? nullptr : &found->second;
}

}  // namespace qs
