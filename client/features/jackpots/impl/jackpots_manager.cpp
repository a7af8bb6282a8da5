/*
 * Starts the jackpot feature, creates jackpot games from the games storage and turns other
 * players' wins into notifications. Initialise loads the templates, awaits the first poll and then
 * starts regular polling. A restart stops all this and cancels the token that the start-up calls
 * share, after which Initialise can run again with a new one.
 */
#include "client/features/jackpots/impl/jackpots_manager.h"

#include <utility>

#include "api/games/records.h"
#include "base/format.h"
#include "client/core/app/restart_manager.h"
#include "client/features/account/user_model.h"
#include "client/features/jackpots/impl/required.h"
#include "client/features/jackpots/jackpot_service.h"
#include "client/features/jackpots/jackpot_update_service.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/jackpots/notifications/notification_ab_testing_mode.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/games_storage.h"
#include "engine/log/engine_log.h"

namespace qs::jackpots {
namespace {

JackpotTemplateInfo ToTemplateInfo(api::games::IJackpotTemplateData& entry, int gameId) {
  JackpotTemplateInfo info{entry.Id};
  for (const auto& each : entry.ScalableMultipliers) {
    const auto& scale = Required(each, "multiplier");
    // The first multiplier for a bet is kept. If a bet of 100 is listed with 2 and then with 3,
    // the result is 2 and a warning.
    if (info.ScalableMultipliers.try_emplace(scale.BetValue, scale.Multiplier).second) continue;
    WriteToEngineLog(LogKind::Warning, Format("Misconfig found in {0}. Tried to register bet ${1} multiple times",
                                              gameId, scale.BetValue));
  }
  return info;
}

}  // namespace

JackpotsManager::JackpotsManager() {
  // Attached in the constructor, so that the event which the service raises during Initialise is
  // not missed.
  _model.TemplatesUpdated += {this, &JackpotsManager::CreateGames};
  _model.JackpotWinsReceived += {this, &JackpotsManager::OnWinAnnounced};
  Inject<app::IRestartNotifier>().RestartOccured += {this, &JackpotsManager::OnRestart};
}

Task<> JackpotsManager::Initialise() {
  // Taken once, before the first await. After a restart, the member holds a new source, and its
  // token would not stop this run.
  const CancellationToken cancellation = _untilRestart.Token();
  co_await _service.Initialise(cancellation);
  co_await _updateService.Initialise(cancellation);
  // Starting alone would leave an earlier loop in its current delay. Stopping it first gives a new
  // loop, which polls before it waits.
  _updateService.StopJackpotUpdates();
  _updateService.StartJackpotUpdatesForAllGames();
  CreateGames();
}

// The next poll would make the cleared model count as ready, and the former player's channels would be subscribed to as
// soon as the push connection is open again.
void JackpotsManager::OnRestart() {
  _service.Dispose();
  _updateService.StopJackpotUpdates();
  // The new source is in place before the old one is cancelled, so code that resumes during Cancel
  // and starts again gets a live token.
  std::exchange(_untilRestart, {}).Cancel();
}

void JackpotsManager::CreateGames() {
  for (const auto& game : _gamesStorage.Games()) {
    const int gameId = game->ProviderData->GameId;
    // Lazy, so that a faulty entry is not logged again once its game exists.
    const auto toInfo = [gameId](const auto& each) { return ToTemplateInfo(Required(each, "template"), gameId); };
    _model.GetOrCreateJackpotGame(gameId, Seq(game->JackpotTemplates).Select(toInfo));
  }
}

void JackpotsManager::OnWinAnnounced(const std::shared_ptr<const WinInfoNotification>& win) {
  // Skips the player's own wins. The model's id is text, so the number is converted for the
  // comparison.
  if (std::to_string(win->PlatformAccountId) == _user.PlatformAccountId()) return;
  // No presenter would ever take the notification from the queue.
  if (AbTestingMode(_abTests) == NotificationAbTestingMode::None) return;
  const auto tile = _gameModel.GetGame(win->GameId);
  if (!tile) {
    return WriteToEngineLog(LogKind::Warning,
                            Format("[Jackpots]: Dropped a win in game {0}, which has no lobby tile", win->GameId));
  }
  _notifications.Queue(Make<notifications::JackpotWinNotification>(win, tile));
}

}  // namespace qs::jackpots
