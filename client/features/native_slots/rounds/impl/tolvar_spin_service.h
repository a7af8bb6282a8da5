#pragma once

#include <exception>
#include <memory>
#include <set>
#include <string>

#include "api/shared/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/features/jackpots/jackpot_win.h"
#include "client/features/native_slots/rounds/impl/game_server_model_sequence.h"

namespace qs::api::tolvar {
class ITolvarApi;
}
namespace qs::app {
class ICatchUp;
class IRestartManager;
}  // namespace qs::app
namespace qs::jackpots {
class IJackpotService;
}
namespace qs::network {
class AccountInUse;
}
namespace qs::slots {
class IPublisher;
class RoundConfirmation;
}  // namespace qs::slots

namespace qs::native_slots {

// Reports the events of one game to the backend, one call at a time and in order, and publishes the responses and their
// player records. It lives until its calls have ended, so that the balance arrives even if the game is closed. If a
// restart loads another game account, nothing is sent in its name, and nobody hears of the call in flight.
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

  // Call when the game is closed. From then on the service itself collects the jackpots that the player has won, and
  // shows the balance that a late response brings.
  void Dispose();

 private:
  Task<> EnqueueAndProcessServerCall(std::function<Task<>()> work);
  Task<> ProcessServerCalls();
  bool IsAccountKnown() const;
  bool IsOwnAccount() const;
  void Complete(const TolvarServerCall& call, const std::exception_ptr& failure) const;

  Task<> ProcessSpin(TolvarServerCall placement, RoundEndedPayload round);
  Task<> ReportTrigger(std::string trigger, std::shared_ptr<jackpots::JackpotWinList> wins);
  Task<> CollectJackpot(int winId);
  Task<> CollectLater();
  void CollectOfferedJackpots();
  template <class Answer>
  Task<> PublishResponse(Task<std::shared_ptr<const Answer>> call);
  void Publish(const std::shared_ptr<api::shared::IPlayer>& player) const;

  const std::shared_ptr<api::tolvar::ITolvarApi> _api = InjectShared<api::tolvar::ITolvarApi>();
  const std::shared_ptr<slots::IPublisher> _publisher = InjectShared<slots::IPublisher>();
  const std::shared_ptr<slots::RoundConfirmation> _confirmation = InjectShared<slots::RoundConfirmation>();
  const std::shared_ptr<jackpots::IJackpotService> _jackpots = InjectShared<jackpots::IJackpotService>();
  const std::shared_ptr<app::ICatchUp> _catchUp = InjectShared<app::ICatchUp>();
  const std::shared_ptr<app::IRestartManager> _restarts = InjectShared<app::IRestartManager>();
  const std::shared_ptr<network::AccountInUse> _account = InjectShared<network::AccountInUse>();
  const int _run;
  const std::string _accountId;  // of the account that plays
  const std::string _userId;
  const int _gameId;

  GameServerModelSequence _calls;
  bool _isCallInFlight = false;
  bool _isGameClosed = false;
  std::set<int> _offeredJackpots;  // the ids of wins that the engine still has to show before it collects them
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
