/*
 * Keeps the collectables button in step with three sources: whether collectables are available,
 * the current album's boxes and wildcards, and the lab overdrive. Init subscribes to the first and
 * last, while SetUpAlbum moves the album subscriptions whenever the widget is refreshed. Changes
 * lead to RefreshBadge or RefreshBody, which do nothing while the bar has no button. During an
 * overdrive a repeating alarm also updates the timer on the button.
 */
#include "client/features/lobby/bottom_bar/impl/collectables_bottom_bar_feature.h"

#include <algorithm>
#include <limits>

#include "client/core/app/alarm_scheduler.h"
#include "client/core/localisation/localization_manager.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/wildcards_model.h"

namespace qs::lobby {
namespace {

constexpr const char* kCollectablesTitleKey = "BOTTOM_BAR:FEATURE_COLLECTABLES";
constexpr const char* kOverdriveTitleKey = "BOTTOM_BAR:FEATURE_COLLECTABLES_LABOVERDRIVE";
// 99 boxes show as "99", and 100 show as "!".
constexpr std::int64_t kLargestBoxCountShown = 99;

}  // namespace

void CollectablesBottomBarFeature::ClearView() {
  // The alarm would otherwise go on ticking after its button is gone.
  CancelCountdown();
  BottomBarFeature::ClearView();
}

void CollectablesBottomBarFeature::Init() {
  _collectables.Availability().OnChange += {this, &CollectablesBottomBarFeature::OnAvailabilityChanged};
  _overdrive.StateChanged += {this, &CollectablesBottomBarFeature::RefreshBody};
  // SetupView refreshes the badge after Init anyway, but only this call fetches the album that the
  // badge counts from.
  RefreshWidget();
}

void CollectablesBottomBarFeature::UpdateBadgeVisibility() {
  RefreshBadge();
  RefreshBody();
}

void CollectablesBottomBarFeature::Click(const std::string& sourceLocation) {
  if (GetButtonActiveState()) {
    _analytics.LogCollectablesButtonClickedEventFromLobby(_collectables.Data().Season().Id(), sourceLocation);
  } else {
    _analytics.LogCollectablesButtonClickedEventFromLobbyNoSeason(sourceLocation);
  }
  // Opens even without a season; only the logged event differs, because there is no season id to
  // read.
  _openCollectables.Execute(/*shouldShowLoadingScreen=*/true, sourceLocation);
}

void CollectablesBottomBarFeature::OnAvailabilityChanged(
    std::shared_ptr<const collectables::CollectablesAvailability> availability) {
  UpdateActiveState(availability->IsAvailable());
  RefreshWidget();
}

void CollectablesBottomBarFeature::RefreshWidget() {
  if (!GetButtonActiveState()) return;
  SetUpAlbum();
  UpdateBadgeVisibility();
}

void CollectablesBottomBarFeature::SetUpAlbum() {
  const Action refresh(this, &CollectablesBottomBarFeature::RefreshBadge);
  // Leaves the old album first. Without this, a refresh with the same album would subscribe a
  // second time, and a replaced album would still call back.
  if (_album) {
    _album->UnopenedBoxesUpdated() -= refresh;
    _album->WildcardsUpdated() -= refresh;
  }
  _album = collectables::CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  if (_album) {
    _album->UnopenedBoxesUpdated() += refresh;
    _album->WildcardsUpdated() += refresh;
  }
}

void CollectablesBottomBarFeature::RefreshBadge() {
  auto* button = CurrentButton();
  if (!button) return;
  if (!_album) return button->SetBadgeActive(false);

  std::int64_t boxes = 0;
  for (const auto& tier : _album->UnopenedBoxes()) boxes += tier->Count();
  const bool hasWildcards = !_album->Wildcards().empty() && _wildcards.IsFeatureEnabled();
  const bool isShown = boxes > 0 || hasWildcards;
  button->SetBadgeActive(isShown);
  if (!isShown) return;
  // With 3 boxes and wildcards the arguments are "3", true, true. With wildcards alone they are
  // "0", false, true.
  button->UpdateBadge(boxes > kLargestBoxCountShown ? "!" : std::to_string(boxes), hasWildcards && boxes > 0,
                      hasWildcards);
}

void CollectablesBottomBarFeature::RefreshBody() {
  auto* button = CurrentButton();
  if (!button) return;
  const bool isOverdrive = _overdrive.State() == collectables::LabOverdriveState::Active;
  button->ToggleOverdriveMode(isOverdrive, _texts.Translate(isOverdrive ? kOverdriveTitleKey : kCollectablesTitleKey));
  if (!isOverdrive) return;

  RefreshCountdown();
  // Ends the previous alarm, since the body is refreshed for each new button and two alarms would
  // tick side by side.
  CancelCountdown();
  // The limits keep the cast to int in range: a negative duration gives 0 repeats, and 90.5
  // seconds give 90.
  const double seconds =
      std::clamp<double>(_overdrive.OverdriveDuration().TotalSeconds(), 0, std::numeric_limits<int>::max());
  _countdown = _alarms.ScheduleLimitedRepeatAlarm(
      TimeSpan::FromSeconds(1), {this, &CollectablesBottomBarFeature::RefreshCountdown}, static_cast<int>(seconds));
}

void CollectablesBottomBarFeature::RefreshCountdown() {
  if (auto* button = CurrentButton()) button->SetLabOverdriveTimer(_overdrive.OverdriveDuration());
}

void CollectablesBottomBarFeature::CancelCountdown() {
  // The pointer is emptied as it is read, so a second call does nothing.
  if (const auto alarm = std::exchange(_countdown, nullptr)) alarm->Cancel();
}

}  // namespace qs::lobby
