#pragma once

#include <string>

#include "engine/input/keys.h"

namespace qs {

// Gets what is typed while its object is the current selection.
class IKeyInputHandler {
 public:
  virtual ~IKeyInputHandler() = default;
  virtual void OnKey(const Key& key) = 0;
  virtual void OnText(const std::string& text) = 0;
};

}  // namespace qs
