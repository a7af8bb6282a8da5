/*
 * Holds the latest facts about the player as plain strings and two bindable properties. One object
 * serves them through two interfaces, so the account and slots features read the same state.
 * Player records and token messages arrive through separate private handlers.
 */
#pragma once

#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/features/account/api_token.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/slots/user_level_storage.h"

namespace qs::account {

class PlayerInfoStorage final : public Object, public IPlayerInfoStorage, public slots::IUserLevelStorage {
 public:
  using Interfaces = TypeList<IPlayerInfoStorage, slots::IUserLevelStorage>;

  PlayerInfoStorage();

  const std::string& GameAccountId() const override { return _gameAccountId; }
  const std::string& PlatformAccountId() const override { return _platformAccountId; }
  const std::string& ApiToken() const override { return _apiToken; }
  const std::string& EmailAddress() const override { return _emailAddress; }
  bindings::IBindableProperty<int>& UserLevel() const override { return _userLevel; }
  bindings::IBindableProperty<std::string>& VipCategory() const override { return _vipCategory; }

 private:
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);
  void OnApiToken(const std::shared_ptr<const account::ApiToken>& token);

  // The getters return references to these strings, so a caller that needs a value beyond the next
  // update must copy it.
  std::string _gameAccountId;
  std::string _platformAccountId;
  std::string _apiToken;
  std::string _emailAddress;
  // Bindable, unlike the strings above, so that readers can follow changes.
  bindings::BindableProperty<int> _userLevel;
  bindings::BindableProperty<std::string> _vipCategory;
};

}  // namespace qs::account
