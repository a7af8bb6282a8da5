#pragma once

#include <tsl/ordered_map.h>

#include <string>

namespace qs {

// A map that is walked in the order in which its keys came; replacing a value keeps the key's place.
template <class Key, class Value>
using OrderedMap = tsl::ordered_map<Key, Value>;

}  // namespace qs
