#pragma once

#include <string>

#include "base/container.h"
#include "client/features/marketing/intercom_service.h"

namespace qs::marketing {

struct FakeSupportChat final : Object, IIntercomService {
  using Interfaces = TypeList<IIntercomService>;
  bool IsEnabled() const override { return IsOn; }
  void Initialize(const std::string&, const std::string&, const std::string&) override {}
  int GetUnreadConversationCount() const override { return Unread; }
  void PresentMessenger() override { ++TimesPresented; }
  void Logout() override {}

  bool IsOn = false;
  int Unread = 0;
  int TimesPresented = 0;
};

}  // namespace qs::marketing
