/*
 * Plays the support chat for tests, which choose whether it is on and what it counts, and read how
 * often the messenger was opened.
 */
#pragma once

#include <optional>
#include <string>

#include "base/container.h"
#include "client/features/marketing/intercom_service.h"
#include "engine/native/java_value.h"

namespace qs::marketing {

struct FakeSupportChat final : Object, IIntercomService {
  using Interfaces = TypeList<IIntercomService>;
  bool IsEnabled() const override { return IsOn; }
  void Initialize(const std::string&, const std::string&, const std::string&) override {}
  int GetUnreadConversationCount() const override {
    // A count of 0 is returned like any other. Only an absent one throws, as a failing Java call
    // would.
    return Unread ? *Unread : throw JavaException("java.lang.IllegalStateException", "busy");
  }
  void PresentMessenger() override { ++TimesPresented; }
  void Logout() override {}

  bool IsOn = false;
  std::optional<int> Unread = 0;  // absent while the chat cannot count them
  int TimesPresented = 0;
};

}  // namespace qs::marketing
