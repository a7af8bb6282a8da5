#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace qs::device {

// A small document that outlives the process: texts, whole numbers and reals, each under a key. Everyone who uses a
// store sees what the others change, and one commit keeps all of it. Main thread only.
class IPersistentStore {
 public:
  template <class Value>
  using Section = std::map<std::string, Value, std::less<>>;

  virtual ~IPersistentStore() = default;

  Section<std::optional<std::string>> Strings;  // a key may be there without a text
  Section<std::int64_t> Numbers;
  Section<double> Reals;

  // Puts the whole document on the disk before it returns.
  virtual void Commit() = 0;
};

}  // namespace qs::device
