#pragma once

#include <optional>
#include <string>

#include "client/features/marketing/deep_link_redirect_model.h"

namespace qs::marketing {

// Leads nowhere. The test says whether a link is pending.
class FakeDeepLinkRedirectModel : public IDeepLinkRedirectModel {
 public:
  bool CanRedirect() const override { return HasLink; }
  bool CanRedirectToGame() const override { return false; }
  void TriggerRedirect() override {}
  void CancelRedirect(const std::string&, bool) override {}
  void CancelMissionsRedirect() override {}
  void SetIsGameRedirectionAllowed(bool isAllowed) override { IsGameAllowed = isAllowed; }
  void TryReportDeepLinkUnavailableError() override {}

  bool HasLink = false;
  std::optional<bool> IsGameAllowed;  // nullopt until the client has said it
};

}  // namespace qs::marketing
