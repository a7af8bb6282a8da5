#pragma once

#include <string>

namespace qs::device {

class IEngineApplication {
 public:
  virtual ~IEngineApplication() = default;
  // Opens the URL in the player's default application for it.
  virtual void OpenUrl(const std::string& url) = 0;
  // Returns the current call stack, one frame per line. May be called from any thread.
  virtual std::string ExtractStackTrace() const = 0;
  virtual bool IsAndroid() const = 0;
};

}  // namespace qs::device
