#include "client/features/notices/impl/show_player_notice_command.h"

#include "api/notices/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/restart_manager.h"
#include "client/core/assets/cached_texture.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/task_actions.h"
#include "client/features/notices/player_notices_analytics_model.h"
#include "client/features/notices/ui/player_notices_payload.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::notices {
namespace {

using views::ViewDefinitions;

constexpr double kSecondsToExpire = 2;

// Returns null for the templates that share the default popup.
std::shared_ptr<const views::ViewDefinition> OwnPopupOf(const PlayerNotice& notice) {
  switch (notice.TemplateType) {
    case PlayerNoticeTemplateType::AgeAssurance:
      return ViewDefinitions::PlayerNoticeAgeAssurance;
    case PlayerNoticeTemplateType::AgeGate:
      return ViewDefinitions::PlayerNoticeAgeGate;
    case PlayerNoticeTemplateType::Gdpr:
      return ViewDefinitions::PlayerNoticeGdpr;
    default:
      return nullptr;
  }
}

std::shared_ptr<const views::ViewDefinition> PopupOf(const PlayerNotice& notice, bool hasPicture) {
  if (auto own = OwnPopupOf(notice)) return own;
  return hasPicture ? ViewDefinitions::PlayerNoticeRich : ViewDefinitions::PlayerNoticeDefault;
}

Task<bool> ArrivesInTime(std::shared_ptr<assets::ICachedTexture> picture) {
  const auto timeOut = std::make_shared<CancellationSource>();
  utils::TaskActions::Delayed([timeOut] { timeOut->Cancel(); }, TimeSpan::FromSeconds(kSecondsToExpire), {});
  try {
    co_await ToTask(picture->DownloadPromise(), timeOut->Token());
    co_return true;
  } catch (...) {
    co_return false;
  }
}

}  // namespace

Task<> ShowPlayerNoticeCommand::Execute(std::shared_ptr<const PlayerNotice> notice) {
  const int run = _restartManager.RestartAttempts();
  Picture image;
  if (MayBeRich(*notice)) image = co_await DownloadBackgroundImage(notice);
  if (run != _restartManager.RestartAttempts()) throw OperationCancelledException();  // the new run shows the notice
  co_await OpenPlayerNoticePopup(std::move(notice), std::move(image));
  _restartManager.Restart();
}

bool ShowPlayerNoticeCommand::MayBeRich(const PlayerNotice& notice) const {
  return !OwnPopupOf(notice) && app::IdfaAbExperiment::IsIdfaOnStartupRich(_abTestModel.ABTests());
}

Task<ShowPlayerNoticeCommand::Picture> ShowPlayerNoticeCommand::DownloadBackgroundImage(
    std::shared_ptr<const PlayerNotice> notice) {
  const auto& background = notice->Details->Background;
  if (!background || background->Image.empty()) co_return nullptr;
  const Picture picture = _textures.GetCachedTexture(background->Image);
  if (picture && co_await ArrivesInTime(picture)) co_return picture;
  _analytics.LogEventImageDownloadFailed(notice->Details->Id, !picture || picture->DownloadFailed());
  co_return nullptr;
}

Task<> ShowPlayerNoticeCommand::OpenPlayerNoticePopup(std::shared_ptr<const PlayerNotice> notice, Picture image) {
  const int run = _restartManager.RestartAttempts();
  auto payload = std::make_shared<PlayerNoticesPayload>(notice, image);
  auto answered = payload->WaitForUserInput();
  // Only the popup owns the payload, so this wait is destroyed with the popup if something else restarts the client.
  _viewManager.OpenView(PopupOf(*notice, image != nullptr), {.Payload = views::Payload(std::move(payload))});
  const auto error = co_await std::move(answered);
  // If something else restarts the client while the answer is on its way, the popup fails with a cancellation.
  if (run != _restartManager.RestartAttempts()) throw OperationCancelledException();
  // A cancellation is no error: the player has left the page on which he was to show his age.
  if (!error || IsCancellation(error->Exception())) co_return;
  Platform::Get<IEngineLog>().Warning(FullTextOf(error->Exception()));
  _errorReporter.Report(*error, _restartManager.RestartAction());
  throw OperationCancelledException();  // a restart now would take the error away before the player has read it
}

}  // namespace qs::notices
