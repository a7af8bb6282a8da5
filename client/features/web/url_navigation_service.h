#pragma once

#include <string>

namespace qs::utils {

// Shows web pages outside of the client.
class IUrlNavigationService {
 public:
  virtual ~IUrlNavigationService() = default;
  virtual void OpenURL(const std::string& url) = 0;
};

}  // namespace qs::utils
