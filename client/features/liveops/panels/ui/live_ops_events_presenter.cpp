#include "client/features/liveops/panels/ui/live_ops_events_presenter.h"

#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/utils/timing/time.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/liveops/live_ops_analytics_model.h"
#include "client/features/liveops/open_live_ops_command.h"
#include "client/features/rewards/reward_type_extensions.h"
#include "client/gui/views/orientation_change_view_model.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::liveops {

void LiveOpsEventsPresenter::Initialize() {
  _isInGame = _uiState.GetLocationOfLayer(app::UILayer::Root) == app::UIState::Game;
  _liveOps.ProgressChanged += {this, &LiveOpsEventsPresenter::OnProgressChanged};
  _liveOps.RewardCollected += {this, &LiveOpsEventsPresenter::OnRewardCollected};
  _liveOps.PendingAnimatedRewardsProcessed += {this, &LiveOpsEventsPresenter::OnRewardsAnnounced};
  _orientation.OrientationChanged += {this, [this](bool) { FlyRewards(); }};
  _time.TimeChanged += {this, &LiveOpsEventsPresenter::OnTimeChanged};
  View().EventPressed += {this, &LiveOpsEventsPresenter::OnEventPressed};
  View().BalanceIncreased += {this, &LiveOpsEventsPresenter::OnBalanceIncreased};
  View().EventsShown += {this, &LiveOpsEventsPresenter::OnEventsShown};
  if (!View().EventViews().empty()) OnEventsShown();  // the panel around this one is configured first
}

void LiveOpsEventsPresenter::OnEventsShown() {
  ShowPictures();
  const auto events = _liveOps.ActiveEvents();
  if (!events) return;
  for (const auto& each : *events) _analytics.LogEventButtonShown(each->Id);
}

void LiveOpsEventsPresenter::ShowPictures() {
  for (const auto& each : View().EventViews()) {
    const LiveOpsActiveEvent& event = *each->ShownEvent();
    const bool hasProgress = event.Progress.Enabled && !event.Balance.HasReachedMaxLimit;
    each->SetPictures(_textures.GetCachedTexture(event.EventButtonUrl),
                      event.Balance.Enabled ? _textures.GetCachedTexture(event.Balance.ImageUrl) : nullptr,
                      hasProgress ? _textures.GetCachedTexture(event.Progress.ImageUrl) : nullptr);
  }
}

void LiveOpsEventsPresenter::OnTimeChanged(float frameSeconds) {
  View().OnTimeChanged(_serverTime.Time().Now(), frameSeconds);
}

// In the lobby the balance waits until the player has left the event, whose rewards then fly.
void LiveOpsEventsPresenter::OnProgressChanged(const ActiveEvent& event) {
  if (_isInGame) event->Balance.SynchronizeDisplayAmount();
  if (auto* view = View().FindView(event->InternalName)) view->ProcessUpdate();
}

void LiveOpsEventsPresenter::OnBalanceIncreased(const ActiveEvent& event) {
  const LiveOpsEventBalance& balance = event->Balance;
  _analytics.LogEventBalanceChanged(event->Id, event->InternalName, balance.DeltaAmount, balance.ServerAmount.Value());
}

void LiveOpsEventsPresenter::OnEventPressed(const ActiveEvent& event) {
  const Action open(this, [this, name = event->InternalName] { _openCommand.Execute(name, nullptr); });
  if (!_orientation.IsInPortraitGame()) return open();
  const views::OrientationChangeViewModel prompt{.ProceedAction = open};
  _viewManager.OpenView(views::ViewDefinitions::OrientationChangeConfirmationPopup,
                        {.Payload = views::Payload(prompt)});
}

// At once, or the counters could follow the new balance before.
void LiveOpsEventsPresenter::OnRewardCollected(const std::string& event, RewardType type) {
  _collected.emplace_back(event, type);
  FlyRewards();
}

// All rewards fly together. There can be more than announced, if the player has closed two events before the first
// answer arrived. An event turns a portrait game to landscape, so wait until the counters are back in their places.
void LiveOpsEventsPresenter::FlyRewards() {
  if (_collected.size() < _announcedRewards) return;
  if (_orientation.IsInPortraitGame() && !_orientation.IsPortrait()) return;
  if (_uiState.GetActiveStatus(app::UIState::ChangeOrientationPrompt)) return;
  _announcedRewards = 0;
  for (const auto& [event, type] : std::exchange(_collected, {})) FlyReward(event, type);
}

// An event that is over, or not among the first in the list, has no button. Then the counters change without a flight.
void LiveOpsEventsPresenter::FlyReward(const std::string& event, RewardType type) {
  const auto item = rewards::RewardTypeExtensions::ToIconType(type);
  const auto* view = View().FindView(event);
  if (!view && !event.empty()) {
    _flights.SynchronizeWallet(item);
    return;
  }
  auto flight = std::make_shared<effects::CollectionAnimationPayload>();
  flight->From = view ? view->Rect().Position() : View().Rect().Position();
  flight->CollectionItemType = item;
  _flights.CreateCollectionAnimation(std::move(flight));
}

}  // namespace qs::liveops
