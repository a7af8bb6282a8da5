#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace qs::device {

// A small persistent document of strings, integers and reals, each under a key. All users of a store share its
// contents, and a commit saves everyone's changes. Main thread only.
class IPersistentStore {
 public:
  template <class Value>
  using Section = std::map<std::string, Value, std::less<>>;

  virtual ~IPersistentStore() = default;

  Section<std::optional<std::string>> Strings;  // a key may exist with a null value
  Section<std::int64_t> Numbers;
  Section<double> Reals;

  // Writes the whole document to disk before it returns.
  virtual void Commit() = 0;
};

}  // namespace qs::device
