#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "client/core/app/ab_test_model.h"

namespace qs::api::init {
struct Settings;
}

namespace qs::account {

struct AccountDeletionEnabledStatus {
  static constexpr std::string_view ExperimentName = "account_deletion";
  static constexpr std::string_view EnabledVariant = "enabled";

  static bool IsAccountDeletionEnabled(const app::AbTests& tests);
};

struct AccountDeletionURL {
  static constexpr std::string_view ExperimentName = "account_deletion";
  static constexpr std::string_view RedirectUrl = "redirect_url";
  static constexpr std::string_view EmailKey = "{email_address}";
  static constexpr std::string_view NameKey = "{name}";
  static constexpr std::string_view PlatformAccountIdKey = "{platform_account_id}";
  static constexpr std::string_view ApiTokenKey = "{api_token}";

  // The address with placeholders. Nullopt if the backend has sent none.
  static std::optional<std::string> GetAccountDeletionRedirectUrl(const api::init::Settings& settings);

  // Fills in the placeholders and escapes the result. Nullopt for a blank address.
  static std::optional<std::string> GetDeleteAccountUrl(std::string_view address, std::string_view email,
                                                        std::string_view name, std::string_view platformAccountId,
                                                        std::string_view apiToken);
};

}  // namespace qs::account
