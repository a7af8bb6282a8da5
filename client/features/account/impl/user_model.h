/*
 * Declares the model that offers the experience as a bindable property and the platform account id
 * as a string. Player records fill both once Initialize has subscribed, and Reset clears both.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/wiring/model.h"
#include "client/features/account/user_model.h"

namespace qs::network {
class IDataRouterService;
class IMeridialService;
}  // namespace qs::network

namespace qs::account {

class UserModel final : public Model, public IUserModel {
 public:
  using Experience = std::shared_ptr<api::shared::IPlayerExperience>;

  void Initialize() override;
  void Reset() override;

  collections::IBindableProperty<Experience>& UserExperience() override { return _experience; }
  const std::string& PlatformAccountId() const override { return _platformAccountId; }
  void ResetUser() override;
  Task<> RefreshUser(bool refreshUser, bool refreshUncollectedRewards, CancellationToken cancellation) override;

 private:
  // Lower than version 0, so a first record with that version still passes the comparison.
  static constexpr int kNoVersion = -1;

  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);
  // Expects a record that has an experience; OnPlayer checks this first.
  void UpdateExperience(api::shared::IPlayer& player);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  collections::MutableBindableProperty<Experience> _experience;
  // The version of the last versioned record accepted. A record without a version replaces the
  // experience but leaves this number.
  int _experienceVersion = kNoVersion;
  GameAccountWatch _account;
  std::string _platformAccountId;
};

}  // namespace qs::account
