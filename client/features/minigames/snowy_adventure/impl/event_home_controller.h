#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "api/event_server/forward.h"
#include "api/shared/forward.h"
#include "base/container.h"
#include "base/object.h"
#include "base/task.h"
#include "client/features/liveops/runtime/event_home.h"
#include "client/features/minigames/snowy_adventure/impl/event_state.h"

namespace qs::app {
struct ApplicationConfigurationStorage;
}
namespace qs::liveops {
class EventSession;
class ILiveOpsApi;
class ILiveOpsErrorService;
class ILiveOpsPurchaseService;
class ILiveOpsRewardCollectionReporter;
}  // namespace qs::liveops

namespace qs::snowy_adventure {

class IEventHomeView;

// Tells the server what the player does, and the screen what comes of it.
//
// The player can act while the server is still working: he feeds on, or closes the popup with a reward before the
// server knows that he has earned it. So his actions wait for each other, and each starts from the state that the one
// before has led to.
class EventHomeController final : public Object, public liveops::IEventHomeController {
 public:
  explicit EventHomeController(IEventHomeView& view) : _view(view) {}

  void Start();
  void SetEventPurchasePayload(const std::vector<std::shared_ptr<api::shared::IAward>>& awards) override;

 private:
  using Step = Task<> (EventHomeController::*)();
  void Queue(Step step);
  // Does nothing if the same step is waiting or running.
  void QueueOnce(Step step);
  Task<> RunSteps();

  // Plays a milestone that is full. Otherwise lets the player go on.
  Task<> Continue();
  Task<> PlayMilestone();
  Task<> Trade();
  Task<> CollectReward();
  Task<> StartDailyReward();
  Task<> CollectDailyReward();
  Task<> ResetStage();
  Task<> ResetEvent();

  void OnTradeCandy(int candies);
  void OnCollectDailyReward();
  void OnResetScene();
  std::int64_t CountNewCandies() const;
  void WithholdCandies(std::int64_t candies);
  void ShowCandyBalance();

  // The daily reward's timer starts when the reward is first collected. The player doesn't see that.
  bool MustStartDailyReward() const;
  Task<> LogBalance(std::int64_t change, std::int64_t newBalance);
  void SetEvent(const std::shared_ptr<api::event_server::IEvent>& event);
  void ShowState();
  void Report(std::exception_ptr failure);

  IEventHomeView& _view;
  EventState _event;
  PlayRewards _played;      // by the last play
  int _fedCandies = 0;      // that the server has not confirmed yet
  std::deque<Step> _steps;  // the first one is running

  liveops::EventSession& _session = Inject<liveops::EventSession>();
  liveops::ILiveOpsApi& _api = Inject<liveops::ILiveOpsApi>();
  liveops::ILiveOpsPurchaseService& _purchases = Inject<liveops::ILiveOpsPurchaseService>();
  liveops::ILiveOpsErrorService& _errors = Inject<liveops::ILiveOpsErrorService>();
  liveops::ILiveOpsRewardCollectionReporter& _rewards = Inject<liveops::ILiveOpsRewardCollectionReporter>();
  const app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
};

}  // namespace qs::snowy_adventure
