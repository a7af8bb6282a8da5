/*
 * Remembers the game account ID of the latest player record that had one, for readers of
 * ICurrentUserInfoModel.
 */
#pragma once

#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/account/current_user_info_model.h"
#include "client/core/wiring/model.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::account {

class CurrentUserInfoModel final : public Model, public ICurrentUserInfoModel {
 public:
  using Interfaces = TypeList<ICurrentUserInfoModel>;

  CurrentUserInfoModel();
  const std::string& GameAccountId() const override { return _gameAccountId; }

 private:
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  // Empty until the first such record. Reset is not overridden, so the ID outlasts a soft restart.
  std::string _gameAccountId;
};

}  // namespace qs::account
