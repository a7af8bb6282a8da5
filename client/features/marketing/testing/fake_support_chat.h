#pragma once

#include <string>

#include "base/container.h"
#include "client/features/marketing/intercom_service.h"

namespace qs::marketing {

struct FakeSupportChat final : Object, IIntercomService {
  using Interfaces = TypeList<IIntercomService>;
  bool IsEnabled() const override { return IsOn; }
  void Initialize(const std::string& apiKey, const std::string& appId, const std::string& userId) override {
    User = apiKey + " " + appId + " " + userId;
  }
  int GetUnreadConversationCount() const override { return Unread; }
  void PresentMessenger() override { ++TimesPresented; }
  void Logout() override { User = "out"; }

  bool IsOn = false;
  int Unread = 0;
  int TimesPresented = 0;
  std::string User;  // what the service was last told
};

}  // namespace qs::marketing
