#pragma once

#include <optional>
#include <string>
#include <utility>

#include "base/format.h"
#include "engine/motion/animator_hash.h"

namespace qs::utils {

// An animator's parameter, state or event that keeps its name for printing. Where the name is not needed, pass a string
// as an AnimatorHash.
class AnimatorProperty {
 public:
  AnimatorProperty(std::string name) : _name(std::move(name)) {}
  AnimatorProperty(const char* name) : _name(name) {}

  AnimatorHash Hash() const {
    if (!_hash) _hash = AnimatorHash(_name);
    return *_hash;
  }
  operator AnimatorHash() const { return Hash(); }

  // Prints 0 for the hash until Hash has been called.
  std::string ToString() const { return Format("{0}: {1}", _name, _hash.value_or(AnimatorHash()).Value()); }

 private:
  std::string _name;
  mutable std::optional<AnimatorHash> _hash;
};

}  // namespace qs::utils
