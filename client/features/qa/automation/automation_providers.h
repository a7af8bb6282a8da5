#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "base/container.h"

namespace qs {
class GameObject;
class IEngineLog;
struct LogMessage;
}  // namespace qs
namespace qs::account {
class ICurrentUserInfoModel;
class IUserModel;
}  // namespace qs::account
namespace qs::app {
class IRestartManager;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::jackpots {
class IJackpotsModel;
}
namespace qs::slots {
class IInGameJackpotsStorageReader;
class ISlotGameLoader;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::wallet {
class ICoinWalletModel;
}

// What a test harness reads of the running client. The client itself creates none of these: a build with a harness
// does, with Container::Create.
namespace qs::qa {

class AutomationGameProvider final : public Object {
 public:
  struct Game {
    bool HasGame = false;
    std::int64_t GameTotalWin = 0;  // of the last round
    bool HasJackpot = false;        // for the current bet
    std::int64_t JackpotWin = 0;    // in the last round
    std::vector<std::int64_t> JackpotValues;
    std::string JackpotType;  // of the first tier; kept until another game has one
  };

  AutomationGameProvider();

  const Game& Current() const { return _game; }
  std::int64_t TotalBet() const;

 private:
  void OnJackpotsUpdated();
  void OnJackpotWon();

  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  slots::ISlotGameLoader& _loader = Inject<slots::ISlotGameLoader>();
  slots::IInGameJackpotsStorageReader& _storage = Inject<slots::IInGameJackpotsStorageReader>();
  jackpots::IJackpotsModel& _jackpots = Inject<jackpots::IJackpotsModel>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  Game _game;
};

class AutomationLogsProvider final : public Object {
 public:
  AutomationLogsProvider();

  // The messages since the last call.
  std::vector<std::string> GetLogs() { return std::exchange(_logs, {}); }

 private:
  void OnMessage(const LogMessage& message);

  IEngineLog& _log = Inject<IEngineLog>();
  std::vector<std::string> _logs;
};

class AutomationUserProvider final : public Object {
 public:
  std::string UserApiToken() const;  // never log it
  const std::string& UserGameAccountId() const;
  std::int32_t UserLevel() const;
  std::int64_t UserExperience() const;
  std::int64_t UserBalance() const;

 private:
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  account::ICurrentUserInfoModel& _userInfo = Inject<account::ICurrentUserInfoModel>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  account::IUserModel& _user = Inject<account::IUserModel>();
};

struct AutomationViewProvider {
  // The objects "Root3d", "UILayers" and "Orientation"; null if the scene has none of that name.
  static std::vector<GameObject*> GetRootSceneObjects();
};

}  // namespace qs::qa
