/*
 * Declares the popup in which the player picks one of two game accounts, and the panel it uses for
 * each. The presenter subscribes to the two events, then calls Configure to fill the panels.
 */
#pragma once

#include "api/social_networks/forward.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/verbose_time_view.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::account {

// One of the game accounts between which the player chooses.
class ConflictedSocialAccountDetails final : public Component {
 public:
  Ref<Text> CoinBalance{"_coinBalance"};
  Ref<Text> GemBalance{"_gemBalance"};
  Ref<Text> ZarnelBalance{"_zarnelBalance"};
  Ref<Text> StarLevel{"_starLevel"};
  Ref<widgets::VerboseTimeView> JoinTime{"_joinTime"};
  Ref<widgets::VerboseTimeView> LastPlayed{"_lastPlayed"};
  Ref<Button> ConfirmButton{"_confirmButton"};

  // Accepts an account without a summary or star details and shows zero balances or level 0 for
  // them.
  void SetData(const api::social_networks::IAccountInfo& account);
  // Nothing here enables the button again, so the choice stays final even when the migration
  // fails.
  void DisableInput() { ConfirmButton->Interactable = false; }
};

class ConflictedSocialAccountsView final : public views::RootView {
 public:
  // Only one of them is raised, and only once.
  Event<> CurrentAccountSelected;
  Event<> OtherAccountSelected;

  Ref<ConflictedSocialAccountDetails> CurrentAccountDetails{"_currentAccountDetails"};
  Ref<ConflictedSocialAccountDetails> OtherAccountDetails{"_otherAccountDetails"};

  void Initialize() override;
  void Configure(const MigratedAccounts& accounts);

 private:
  // Takes the event by reference, so one method serves both buttons.
  void Select(const Event<>& selected);
};

}  // namespace qs::account
