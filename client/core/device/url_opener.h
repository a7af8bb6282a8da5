#pragma once

#include <string>

namespace qs::device {

class IUrlOpener {
 public:
  virtual ~IUrlOpener() = default;
  // Opens the URL in the player's default application for it. Throws if the device refuses.
  virtual void OpenUrl(const std::string& url) = 0;
};

}  // namespace qs::device
