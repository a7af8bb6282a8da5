#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "base/task.h"
#include "client/features/jackpots/jackpot_win.h"
#include "client/features/native_slots/rounds/impl/game_server_model_sequence.h"

namespace qs::account {
class IPlayerInfoStorage;
}
namespace qs::api::tolvar {
class ITolvarApi;
}
namespace qs::jackpots {
class IJackpotService;
}
namespace qs::slots {
class IPublisher;
}

namespace qs::native_slots {

// Reports the events of one game to the backend, one call at a time and in order, and publishes the player records of
// the responses. It lives until its running calls have ended, so that the balance arrives even if the game is closed,
// unless another game account is signed in by then.
class TolvarSpinService final : public Object {
 public:
  explicit TolvarSpinService(int gameId);

  // Waits for the round's end, in order to settle it in the same request. Any other call sends the placement first.
  Task<> PlaceBet(const RoundStartedPayload& round);
  Task<> SettleBet(const RoundEndedPayload& round);
  Task<> FeatureTotalWinChanged(const FeatureTotalWinChangedPayload& feature);
  // Returns the jackpots that the player has won.
  Task<jackpots::JackpotWinList> TriggerJackpot(const JackpotTriggeredPayload& trigger);
  Task<> CollectAndConsumeJackpot(const CollectJackpotWinPayload& win);

 private:
  Task<> EnqueueAndProcessServerCall(std::function<Task<>()> work);
  Task<> ProcessServerCalls();

  Task<> ProcessSpin(TolvarServerCall placement, std::string settlement);
  Task<> ReportTrigger(std::string trigger, std::shared_ptr<jackpots::JackpotWinList> wins);
  Task<> CollectJackpot(int winId);
  template <class Answer>
  Task<> PublishPlayer(Task<std::shared_ptr<const Answer>> call);

  const std::shared_ptr<api::tolvar::ITolvarApi> _api = InjectShared<api::tolvar::ITolvarApi>();
  const std::shared_ptr<slots::IPublisher> _publisher = InjectShared<slots::IPublisher>();
  const std::shared_ptr<jackpots::IJackpotService> _jackpots = InjectShared<jackpots::IJackpotService>();
  const std::shared_ptr<account::IPlayerInfoStorage> _player = InjectShared<account::IPlayerInfoStorage>();
  const std::string _gameAccountId;
  const std::string _userId;
  const int _gameId;

  GameServerModelSequence _calls;
  bool _isCallInFlight = false;
};

class ITolvarSpinServiceFactory {
 public:
  virtual ~ITolvarSpinServiceFactory() = default;
  virtual std::shared_ptr<TolvarSpinService> Create(int gameId) = 0;
};

class TolvarSlotServiceFactory final : public Object, public ITolvarSpinServiceFactory {
 public:
  std::shared_ptr<TolvarSpinService> Create(int gameId) override {
    return _container.Create<TolvarSpinService>(gameId);
  }

 private:
  Container& _container = Inject<Container>();
};

}  // namespace qs::native_slots
