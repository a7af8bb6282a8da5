#pragma once

#include <string>

namespace qs::device {

class IUrlOpener {
 public:
  virtual ~IUrlOpener() = default;
  // In the application that the player has for it.
  virtual void OpenUrl(const std::string& url) = 0;
};

}  // namespace qs::device
