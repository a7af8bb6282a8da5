/*
 * Fills the two account panels of the conflict popup and turns a click on either confirm button
 * into one selection event. Configure hands the first account to the current panel and the second
 * to the other, the same order in which the presenter migrates index 0 or 1.
 */
#include "client/features/account/sign_in/ui/conflicted_social_accounts_view.h"

#include <algorithm>

#include "api/social_networks/records.h"
#include "client/core/utils/currency_format_util.h"

namespace qs::account {
namespace {

// A currency the account has no entry for shows as "0".
std::string BalanceOf(const api::social_networks::IAccountResponse& account, std::string_view currency) {
  const auto found = std::ranges::find(account.Currencies, currency, [](const auto& each) { return each->Type; });
  return found == account.Currencies.end() ? "0" : utils::CurrencyFormatUtil::Format((*found)->Value, false);
}

}  // namespace

void ConflictedSocialAccountDetails::SetData(const api::social_networks::IAccountInfo& account) {
  // A named local, because summary may refer to it until the method ends.
  const api::social_networks::AccountResponse nothing;
  const auto& summary = account.UserSummary ? *account.UserSummary : nothing;
  CoinBalance->SetText(BalanceOf(summary, "coins"));
  GemBalance->SetText(BalanceOf(summary, "gems"));
  ZarnelBalance->SetText(BalanceOf(summary, "zarnel"));
  StarLevel->SetText(std::to_string(account.Starscapes ? account.Starscapes->StarLevel : 0));
  JoinTime->SetTime(summary.CreatedAt);
  LastPlayed->SetTime(summary.LastVisitAt);
}

void ConflictedSocialAccountsView::Initialize() {
  CurrentAccountDetails->ConfirmButton->Clicked += {this, [this] { Select(CurrentAccountSelected); }};
  OtherAccountDetails->ConfirmButton->Clicked += {this, [this] { Select(OtherAccountSelected); }};
}

// Both panels are disabled before the event is raised, so a second tap cannot start another
// migration.
void ConflictedSocialAccountsView::Select(const Event<>& selected) {
  CurrentAccountDetails->DisableInput();
  OtherAccountDetails->DisableInput();
  selected();
}

// Needs two entries with a non-null AccountInfo.
void ConflictedSocialAccountsView::Configure(const MigratedAccounts& accounts) {
  CurrentAccountDetails->SetData(*accounts.at(0).AccountInfo);
  OtherAccountDetails->SetData(*accounts.at(1).AccountInfo);
}

}  // namespace qs::account
