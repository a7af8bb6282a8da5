#pragma once

#include <optional>
#include <string>
#include <utility>

#include "base/format.h"
#include "engine/motion/animator_hash.h"

namespace qs::utils {

// The name of an animator's parameter, state or event, for those who also want to tell it. Elsewhere, any text serves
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

  // With 0 for a hash that nobody has asked for.
  std::string ToString() const { return Format("{0}: {1}", _name, _hash.value_or(AnimatorHash()).Value()); }

 private:
  std::string _name;
  mutable std::optional<AnimatorHash> _hash;
};

}  // namespace qs::utils
