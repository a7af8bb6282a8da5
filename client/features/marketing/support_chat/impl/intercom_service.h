#pragma once

#include <optional>
#include <string>
#include <utility>

#include "base/container.h"
#include "client/features/marketing/intercom_service.h"

namespace qs::marketing {

class Intercom;
struct IntercomUser;

class IntercomService final : public Object, public IIntercomService {
 public:
  bool IsEnabled() const override;
  void Initialize(const std::string& apiKey, const std::string& appId, const std::string& userId) override;
  int GetUnreadConversationCount() const override;
  void PresentMessenger() override;
  void Logout() override;

 private:
  void SignIn(const std::string& apiKey, const std::string& appId, const std::string& userId);
  void RegisterUser(const std::string& id);
  void LogoutUser();

  Intercom& _intercom = Inject<Intercom>();
  const IntercomUser& _user = Inject<IntercomUser>();
  bool _isEnabled = false;
  std::string _forcedUserId;  // the backend's id of the player, which stays until another one is given
  // The key and the application's id of an initialisation that found no user.
  std::optional<std::pair<std::string, std::string>> _withoutUser;
};

}  // namespace qs::marketing
