#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/event_server/records.h"
#include "api/payments/records.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/features/liveops/runtime/event_home.h"
#include "client/features/liveops/runtime/event_services.h"
#include "client/features/liveops/runtime/event_session.h"
#include "client/features/liveops/server/live_ops_api.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::liveops {

// A home screen with one button for each thing that a game does.
class TinyGameView final : public Component, public IEventHomeView {
 public:
  Ref<Button> PlayButton{"PlayButton"};
  Ref<Button> BuyButton{"BuyButton"};
  Ref<Button> LeaveButton{"LeaveButton"};
};

// What the games of a test have done, over all openings.
struct TinyGameLog {
  static inline std::vector<std::string> Lines;
};

class TinyGame final : public Object, public IEventHomeController {
 public:
  explicit TinyGame(TinyGameView& view) : _view(view) {
    view.PlayButton->Clicked += {this, [this] { Spawn(Play()); }};
    view.BuyButton->Clicked += {this, &TinyGame::Buy};
    view.LeaveButton->Clicked += {this, [this] { _view.CloseEventRequested(); }};
  }
  ~TinyGame() override { TinyGameLog::Lines.push_back("destroyed"); }

  void SetEventPurchasePayload(const std::vector<std::shared_ptr<api::shared::IAward>>& awards) override {
    TinyGameLog::Lines.push_back("opened with " + std::to_string(awards.size()));
  }
  void Dispose() override { TinyGameLog::Lines.push_back("closed"); }

 private:
  // Plays for coins and collects them.
  Task<> Play() {
    try {
      const auto& event = *_session.Instance();
      const auto plays = co_await _api.Play(event.Id, event.Collections.at(0)->Id, {{{"action", "Coins_1"}}}, "{}",
                                            _configuration.WhackAMoleSigningKey);
      const auto answer = co_await _api.CollectReward({plays.at(0)->Rewards.at(0)->UncollectedRewardId.value()});
      for (const auto& each : answer->Rewards) _rewards.ReportRewardCollected(each);
      TinyGameLog::Lines.push_back("collected");
    } catch (...) {
      const auto failure = std::current_exception();
      TinyGameLog::Lines.push_back(IsCancellation(failure) ? "cancelled" : "failed");
      _errors.ReportError(failure, {this, [this] { _view.CloseEventRequested(); }});
    }
  }

  // The purchase closes the event inside this method, which still uses other objects of the event.
  void Buy() {
    _purchases.Purchase(_session.Catalog()->Products->at(0)->ProductId);
    TinyGameLog::Lines.push_back(_session.IsOpen() ? "still open" : "bought");
    _view.PlayButton->Owner().SetActive(false);
  }

  TinyGameView& _view;
  EventSession& _session = Inject<EventSession>();
  ILiveOpsApi& _api = Inject<ILiveOpsApi>();
  ILiveOpsPurchaseService& _purchases = Inject<ILiveOpsPurchaseService>();
  ILiveOpsErrorService& _errors = Inject<ILiveOpsErrorService>();
  ILiveOpsRewardCollectionReporter& _rewards = Inject<ILiveOpsRewardCollectionReporter>();
  const app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
};

// Registers the game while it exists.
struct TinyGameRegistration {
  TinyGameRegistration() { TinyGameLog::Lines.clear(); }
  const EventGame<TinyGameView> Registration{
      [](Container& event, TinyGameView& view) { return event.Create<TinyGame>(view); }};

  // The asset list of a main bundle with the game's home screen.
  static constexpr const char* kBundle =
      R"([{"path": "LiveOpsEvenHome", "type": "skeleton", "value": "TinyGameView"}])";
};

}  // namespace qs::liveops
