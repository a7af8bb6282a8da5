#pragma once

#include <string>

namespace qs::device {

class IEngineApplication {
 public:
  virtual ~IEngineApplication() = default;
  // In the application that the player has for it.
  virtual void OpenUrl(const std::string& url) = 0;
  // The calls that led here, a line each. From any thread.
  virtual std::string ExtractStackTrace() const = 0;
  virtual bool IsAndroid() const = 0;
};

}  // namespace qs::device
