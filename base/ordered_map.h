#pragma once

#include <tsl/ordered_map.h>

#include <string>

namespace qs {

// A map that iterates in insertion order. Replacing a value keeps the key's position.
template <class Key, class Value>
using OrderedMap = tsl::ordered_map<Key, Value>;

}  // namespace qs
