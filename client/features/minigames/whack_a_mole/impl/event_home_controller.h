#pragma once

#include <exception>
#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/container.h"
#include "base/object.h"
#include "base/task.h"
#include "client/features/liveops/runtime/event_home.h"
#include "client/features/minigames/whack_a_mole/impl/event_data_model.h"
#include "client/features/minigames/whack_a_mole/records.h"

namespace qs::liveops {
class ILiveOpsErrorService;
class ILiveOpsPurchaseService;
}  // namespace qs::liveops

namespace qs::whack_a_mole {

class GameServer;
class IEventHomeView;

// Leads the player through the event: from the map into a stage, mole by mole to its wheel, and back to the map. Each
// step begins when a popup closes. While the server is asked, the screen takes no taps.
class EventHomeController final : public Object, public liveops::IEventHomeController {
 public:
  explicit EventHomeController(IEventHomeView& view) : _view(view) {}

  // The data model must know the event.
  void Start();
  void SetEventPurchasePayload(const std::vector<std::shared_ptr<api::shared::IAward>>& awards) override;

 private:
  void ListenToView();
  void ShowHome();
  // Goes on with what an earlier visit or the last step has left open.
  Task<> ContinueEvent();
  Task<> ResetNextStage();
  Task<> TradeFinalReward();

  MissionGoal Goal() const;
  void ShowTimeLeft();
  void ShowHammers();
  void ShowNewHammers(int quantity);
  void CelebrateReward(const std::string& name);

  void OpenStage();
  void PresentRewards();
  void ShowStage();
  void HitMole(int index);
  Task<> CompleteHit(int index);
  Task<> FinishCelebration(CelebratePopupData data);

  void ShowWheel();
  void ShowWheelReward();
  Task<> FinishStage();
  Task<> LeaveLostStage();
  void ReturnToMap();
  Task<> ReplayEvent();

  void ShowShop();
  void Buy(const std::string& productId);
  Task<> Collect();
  Task<> Refresh();

  // Returns whether the event has ended, and then tells the player so.
  bool TellIfTimeHasEnded();
  // Shows the player the flow's failure.
  Task<> Watch(Task<> flow);
  // A cancellation is none: the event has closed.
  void ShowFailure(std::exception_ptr failure);

  IEventHomeView& _view;
  EventDataModel& _model = Inject<EventDataModel>();
  const EventState& _state = _model.State();
  GameServer& _server = Inject<GameServer>();
  liveops::ILiveOpsPurchaseService& _purchases = Inject<liveops::ILiveOpsPurchaseService>();
  liveops::ILiveOpsErrorService& _errors = Inject<liveops::ILiveOpsErrorService>();
  Task<> _stageStart = Task<>::FromResult();  // tells the server that the player has started the stage
  bool _isTradingFinalReward = false;
};

}  // namespace qs::whack_a_mole
