#pragma once

#include <cstdint>
#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs::account {
class IUserModel;
}
namespace qs::app {
class IApplicationModel;
class IPersistentStoreModel;
}  // namespace qs::app
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::slots {

class IUnifiedPlayer;

// Decides when a new player is warned that the bet is a large share of the balance.
class BetWarningModel final : public Model {
 public:
  BetWarningModel();

  // Whether the current bet calls for a warning now.
  bool IsEnabled() const;
  // Starts the cooldown and counts the warning. Both are stored on the device.
  void OnPopupShown();

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  std::int64_t Stored(const char* key) const;
  bool HasCooledDown() const;
  bool IsNewPlayer() const;
  bool IsBetHigh() const;

  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  account::IUserModel& _user = Inject<account::IUserModel>();
  IUnifiedPlayer& _player = Inject<IUnifiedPlayer>();
  std::shared_ptr<api::init::IBetWarningPopup> _popupSettings;
};

}  // namespace qs::slots
