#include "client/features/collectables/entry/impl/open_collectables_command.h"

#include <utility>

#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/entry/ui/collectables_loading_screen_payload.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/waits.h"

namespace qs::collectables {
namespace {

// Lets the player see that the bar is full.
const TimeSpan kPauseAfterLoading = TimeSpan::FromMilliseconds(500);

}  // namespace

// The loading screen may replace the caller's screen and destroy it, so the callback keeps this command alive.
void OpenCollectablesCommand::Execute(bool shouldShowLoadingScreen, std::string sourceLocation) {
  CollectablesHomeViewModel home{shouldShowLoadingScreen, std::move(sourceLocation)};
  if (!shouldShowLoadingScreen) return OpenHome(std::move(home));
  Execute([home, self = Self(this)] { Spawn(self->OpenHomeAfterLoading(home)); });
}

void OpenCollectablesCommand::Execute(Action onCollectablesLoadingComplete) {
  if (LeaveIfSeasonEnded()) return;
  _viewManager.OpenView(
      views::ViewDefinitions::CollectablesLoading,
      {.Payload = views::Payload(CollectablesLoadingScreenPayload{std::move(onCollectablesLoadingComplete)}),
       .ClosePopups = true});
}

Task<> OpenCollectablesCommand::OpenHomeAfterLoading(CollectablesHomeViewModel home) {
  const CancellationToken token = Token();
  co_await RealDelay(kPauseAfterLoading, token);
  co_await NextFrame(token);
  OpenHome(std::move(home));
}

void OpenCollectablesCommand::OpenHome(CollectablesHomeViewModel home) {
  if (LeaveIfSeasonEnded()) return;
  _viewManager.OpenView(views::ViewDefinitions::CollectablesHome, {.Payload = views::Payload(std::move(home))});
}

// Popup handlers tell the player about the end.
bool OpenCollectablesCommand::LeaveIfSeasonEnded() {
  if (!_seasonEnd.SeasonEnded()) return false;
  _viewManager.CloseCurrentViewOnLayer(views::ViewDefinitions::CollectablesHome->LayerId);
  return true;
}

}  // namespace qs::collectables
