/*
 * Answers whether account deletion is offered and at which address, by joining the init data with
 * the current player, profile and API token. The services are held as references, so forward
 * declarations are enough here.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/account/settings/account_deletion_model.h"

namespace qs::device {
class IApplicationContext;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::account {

class IPlayerInfoStorage;
class IPlayerProfileStatsModel;

class AccountDeletionModel final : public Model, public IAccountDeletionModel {
 public:
  void Initialize() override;

  bool IsEnabled() const override { return _isEnabled; }
  std::optional<std::string> DeleteAccountUrl() const override;
  bool IsIOSPlatform() const override;

 private:
  // Sets both fields below together, so that they stem from the same init data.
  void HandleInitDataReceived(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  IPlayerProfileStatsModel& _profile = Inject<IPlayerProfileStatsModel>();
  const IPlayerInfoStorage& _player = Inject<IPlayerInfoStorage>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  // Stays false until init data arrives, so deletion is not offered before then.
  bool _isEnabled = false;
  std::optional<std::string> _receivedAccountDeletionUrl;  // with placeholders
};

}  // namespace qs::account
