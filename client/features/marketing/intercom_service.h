#pragma once

#include <string>

namespace qs::marketing {

// The support chat. Disabled until it is initialised.
class IIntercomService {
 public:
  virtual ~IIntercomService() = default;
  virtual bool IsEnabled() const = 0;
  virtual void Initialize(const std::string& apiKey, const std::string& appId, const std::string& userId) = 0;
  virtual int GetUnreadConversationCount() const = 0;  // 0 while disabled
  virtual void PresentMessenger() = 0;
  virtual void Logout() = 0;
};

}  // namespace qs::marketing
