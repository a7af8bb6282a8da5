#include "client/features/account/settings/impl/account_deletion_url.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "base/text.h"
#include "client/core/app/named_records.h"
#include "engine/net/url.h"

namespace qs::account {
namespace {

// Also escapes the percent sign, so an address must arrive without escapes.
std::string EscapeAddress(std::string_view text, std::string_view alsoEscaped = "") {
  constexpr std::string_view kReserved = ":/?#[]@!$&'()*+,;=";
  std::string escaped;
  for (const char& each : text) {
    const bool isKept =
        kReserved.find(each) != std::string_view::npos && alsoEscaped.find(each) == std::string_view::npos;
    escaped += isKept ? std::string(1, each) : EscapeUrl({&each, 1});
  }
  return escaped;
}

}  // namespace

bool AccountDeletionEnabledStatus::IsAccountDeletionEnabled(const app::AbTests& tests) {
  return app::AbTestExtension::GetAbTestVariantByKey(tests, ExperimentName) == EnabledVariant;
}

std::optional<std::string> AccountDeletionURL::GetAccountDeletionRedirectUrl(const api::init::Settings& settings) {
  if (!settings.FeatureFlags) return std::nullopt;
  const auto flag = app::FindNamed(*settings.FeatureFlags, &api::init::FeatureFlag::Name, ExperimentName);
  if (!flag) return std::nullopt;
  return app::ValueOf<api::init::StringFeatureFlagParameter>(flag->Parameters, RedirectUrl);
}

std::optional<std::string> AccountDeletionURL::GetDeleteAccountUrl(std::string_view address, std::string_view email,
                                                                   std::string_view name,
                                                                   std::string_view platformAccountId,
                                                                   std::string_view apiToken) {
  if (Trim(address).empty()) return std::nullopt;
  const std::pair<std::string_view, std::string_view> values[] = {
      {EmailKey, email}, {NameKey, name}, {PlatformAccountIdKey, platformAccountId}, {ApiTokenKey, apiToken}};

  // In one pass, so that a player called "{api_token}" gets no token into the address. In a value, the characters that
  // would begin another parameter, begin the fragment or read as a space are escaped too.
  std::string filled;
  while (!address.empty()) {
    const auto found = std::ranges::find_if(values, [&](const auto& each) { return address.starts_with(each.first); });
    if (found != std::end(values)) {
      filled += EscapeAddress(found->second, "&#+");
      address.remove_prefix(found->first.size());
    } else {
      filled += EscapeAddress(address.substr(0, 1));
      address.remove_prefix(1);
    }
  }
  return filled;
}

}  // namespace qs::account
