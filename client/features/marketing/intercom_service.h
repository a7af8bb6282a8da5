#pragma once

#include <string>

#include "base/event.h"

namespace qs::marketing {

// Whether the support chat knows the player.
enum class ServiceState { NotReady, UserNotRegistered, Ready };

// The support chat. Disabled until it is initialised.
class IIntercomService {
 public:
  virtual ~IIntercomService() = default;

  Event<ServiceState> ServiceStatusChanged;

  virtual bool IsEnabled() const = 0;
  // Signs the player in to the chat. An empty id means the last one given, or else that of the game account.
  virtual void Initialize(const std::string& apiKey, const std::string& appId, const std::string& userId) = 0;
  virtual int GetUnreadConversationCount() const = 0;  // 0 while disabled
  virtual void PresentMessenger() = 0;
  virtual void Logout() = 0;
};

}  // namespace qs::marketing
