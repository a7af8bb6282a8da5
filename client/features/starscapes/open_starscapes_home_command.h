/*
 * Lets callers open the star map's home without knowing the class that does it.
 */
#pragma once

#include <string>

namespace qs::starscapes {

class IOpenStarscapesHomeCommand {
 public:
  virtual ~IOpenStarscapesHomeCommand() = default;
  virtual void Execute(std::string sourceLocation = {}) = 0;
};

}  // namespace qs::starscapes
