/*
 * Brings jackpot data from the server into JackpotsModel, by request and by push event. Initialise
 * attaches the event handlers, empties the model, loads settings and templates, and leaves the
 * channel subscription to a background task. After that, polls and events update the tickers and
 * deliver wins. Calls for one game look it up in the model first, so they need the catalogue to be
 * loaded. Triggering and collecting a win can both be repeated after a lost response, because each
 * has a path for a request that the server has already handled.
 */
#include "client/features/jackpots/impl/jackpot_service.h"

#include <algorithm>
#include <utility>

#include "api/jackpots/client.h"
#include "base/format.h"
#include "client/core/account/user_service.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/meridial_error.h"
#include "client/features/jackpots/impl/games.h"
#include "client/features/jackpots/impl/jackpots_model.h"
#include "client/features/jackpots/impl/required.h"
#include "client/features/jackpots/impl/templates.h"
#include "client/features/jackpots/impl/win_adapters.h"
#include "client/features/jackpots/web_socket_event_provider.h"
#include "engine/log/engine_log.h"
#include "engine/waits.h"

namespace qs::jackpots {

using api::jackpots::IAutoSpinUpdateWsEvent;
using api::jackpots::IJackpotUpdatesV2WsEvent;
using api::jackpots::IJackpotWinInfoV1WsEvent;
using api::jackpots::IJackpotWinUpdatesV2WsEvent;

namespace {

// Converts all values before it applies any, so that a faulty list changes nothing.
template <class Values>
void ApplyValues(JackpotsModel& model, const std::optional<std::vector<Values>>& values, DateTime stamp) {
  // A missing list is only logged, and the caller goes on with the rest of the response. An empty
  // list still reaches the model, with its timestamp.
  if (!values) return WriteToEngineLog(LogKind::Warning, "No jackpot updates received");
  std::vector<JackpotTickerUpdate> updates;
  for (const auto& each : *values) updates.push_back(JackpotTickerUpdate::From(Required(each, "values")));
  model.UpdateTickers(updates, stamp);
}

// Converts the whole list before the caller adds any win, so a faulty entry leaves the model's
// wins as they were.
template <class Win>
JackpotWinList ToJackpotWins(const std::vector<Win>& contracts) {
  JackpotWinList wins;
  for (const auto& each : contracts) wins.push_back(ToJackpotWin(Required(each, "win")));
  return wins;
}

void LogPushEvent(const std::string& name) {
  WriteToEngineLog(LogKind::Log, "[Jackpots]: Process push event: " + name);
}

}  // namespace

Task<> JackpotService::Initialise(CancellationToken cancellation) {
  // Guards against a second set of handlers when Initialise runs again without a Dispose in
  // between, which would process each event twice.
  if (!_isSubscribed) SubscribeToEvents();
  // The model is emptied before the request, so if the request fails, the earlier templates and
  // games are gone too.
  _model.Clear();

  const auto catalogue = co_await _api.GetJackpotTemplates(cancellation);
  const auto& settings = Required(catalogue->Settings, "settings");
  _model.TickersUpdater()->SetJackpotsInitialAmountPercent(settings.InitialAmountPercents);
  _model.TickersUpdater()->SetUpdateInterval(TimeSpan::FromSeconds(settings.UpdateInterval));
  // Runs in the background, because it may wait for the push connection for as long as that stays
  // closed. Awaiting it here would hold up the templates.
  Spawn(SubscribeToChannels(catalogue->Websockets, cancellation));
  StoreTemplates(*catalogue);
  // Must follow StoreTemplates, since the listener creates games that depend on the stored
  // templates.
  _model.TemplatesUpdated();
}

void JackpotService::SubscribeToEvents() {
  _push.Subscribe<IAutoSpinUpdateWsEvent>("after_spin_update", {this, &JackpotService::OnAfterSpinUpdate});
  _push.Subscribe<IJackpotUpdatesV2WsEvent>("jackpot_updates", {this, &JackpotService::OnJackpotUpdates});
  _push.Subscribe<IJackpotWinInfoV1WsEvent>("jackpot_win_info", {this, &JackpotService::OnJackpotWinInfo});
  _push.Subscribe<IJackpotWinUpdatesV2WsEvent>("jackpot_win_updates", {this, &JackpotService::OnJackpotWinUpdates});
  _isSubscribed = true;
}

// Takes back what SubscribeToEvents did and resets the flag, so that the next Initialise
// subscribes again. Tasks that are already running are not stopped here: they end through the
// tokens they were given.
void JackpotService::Dispose() {
  _isSubscribed = false;
  _model.Clear();
  _push.UnSubscribe<IAutoSpinUpdateWsEvent>({this, &JackpotService::OnAfterSpinUpdate});
  _push.UnSubscribe<IJackpotWinInfoV1WsEvent>({this, &JackpotService::OnJackpotWinInfo});
  _push.UnSubscribe<IJackpotUpdatesV2WsEvent>({this, &JackpotService::OnJackpotUpdates});
  _push.UnSubscribe<IJackpotWinUpdatesV2WsEvent>({this, &JackpotService::OnJackpotWinUpdates});
}

// The pointer is taken by value because this task is spawned and can outlive the catalogue it came
// from, while the channels reference points into its data.
Task<> JackpotService::SubscribeToChannels(std::shared_ptr<api::jackpots::IWebSocketsData> websockets,
                                           CancellationToken cancellation) {
  if (!_push.IsConnected()) co_await WaitUntil([this] { return _push.IsConnected(); }, cancellation);
  const auto& channels = Required(Required(websockets, "websockets").Channels, "channels");
  // The channels are taken in turn, so the second is not tried until the first is subscribed.
  co_await SubscribeToChannel(channels.User, cancellation);
  co_await SubscribeToChannel(channels.VarClient, cancellation);
}

// The push connection can be lost, or the server's response, before the channel is subscribed.
Task<> JackpotService::SubscribeToChannel(std::string channel, CancellationToken cancellation) {
  // The wait is the loop's step, not its start, so the first attempt goes out at once and each
  // later one needs an open connection.
  for (;; co_await WaitUntil([this] { return _push.IsConnected(); }, cancellation)) {
    try {
      co_return co_await _push.SubscribeToChannel(channel, cancellation);
    } catch (const OperationCancelledException&) {
    } catch (const TimeoutException&) {
    } catch (const InvalidOperationException&) {  // the connection is closing
    }
    // Stands outside the try block on purpose: a cancelled token ends the loop here, although the
    // same exception type is swallowed above. It also spaces the attempts when the connection
    // stays open but the subscription keeps failing.
    co_await Delay(TimeSpan::FromSeconds(1), cancellation);
  }
}

// The version-1 games are created later, by the listener of TemplatesUpdated that knows the games catalogue.
void JackpotService::StoreTemplates(api::jackpots::IJackpotsResponse& catalogue) {
  const auto& ticker = _model.TickersUpdater();
  // The version-1 list may be absent, whereas the version-2 list below is required.
  if (catalogue.JackpotsTemplates) {
    std::vector<std::shared_ptr<JackpotTemplate>> templates;
    for (const auto& each : *catalogue.JackpotsTemplates) {
      templates.push_back(std::make_shared<JackpotV1Template>(Required(each, "template"), ticker));
    }
    _model.SetTemplates(templates);
  }
  for (const auto& contract : Required(catalogue.Templates, "templates")) {
    // One template object is shared by all its games, and each game adds its own multipliers to
    // it.
    const auto jackpot = std::make_shared<JackpotV2Template>(Required(contract, "template"), ticker);
    _model.AddTemplate(jackpot);
    for (const auto& each : Required(contract->Games, "games")) {
      const auto& game = Required(each, "game");
      _model.AddJackpotGame(
          std::make_shared<JackpotV2Game>(game.GameId, jackpot, JackpotV2Multiplier{game.ScalableMultipliers}));
    }
  }
}

// Both polls apply the values before they restart the clock, so that each climb continues from the shown value.
Task<> JackpotService::UpdateStatuses(CancellationToken cancellation) {
  const auto response = co_await _api.GetJackpotValues({}, cancellation);
  // Version-1 and version-2 values arrive in separate lists under one timestamp. If either is
  // absent, the other is still applied.
  ApplyValues(_model, response->Jackpots, response->JackpotDataTimestamp);
  ApplyValues(_model, response->JackpotValues, response->JackpotDataTimestamp);
  _model.TickersUpdater()->SetLastUpdateTime();
  _model.AddJackpotWins(ToJackpotWins(response->UncollectedWins));
}

Task<> JackpotService::UpdateStatuses(int gameId, CancellationToken cancellation) {
  const auto game = GetGame(gameId);
  // The version-1 branch brings only values. Uncollected wins of such a game arrive through the
  // poll for all games.
  if (game->ApiVersion() == 1) {
    const auto response = co_await _api.GetJackpotValuesV1(true, gameId, false, cancellation);
    ApplyValues(_model, response->Jackpots, response->JackpotDataTimestamp);
  } else {
    const auto response = co_await _api.GetJackpotValues(game->TemplateIds(), cancellation);
    ApplyValues(_model, response->JackpotValues, response->JackpotDataTimestamp);
    _model.AddJackpotWins(ToJackpotWins(response->UncollectedWins));
  }
  _model.TickersUpdater()->SetLastUpdateTime();
}

Task<JackpotWinList> JackpotService::TolvarTriggerJackpotWin(std::string userId, int gameId, std::string payload,
                                                             CancellationToken cancellation) {
  // This shared pointer keeps the game alive across the awaits, even if the model is cleared
  // meanwhile. FetchWins gets only a reference and depends on it.
  const auto game = GetGame(gameId);
  const api::jackpots::TriggerJackpotWinRequest request{std::move(userId), gameId, Json::Parse(payload)};
  // A payload such as [1] is valid JSON but no object, so it is refused before a request is sent.
  if (!request.TolvarParams.IsObject()) throw JsonException("The slot engine's jackpot payload is not a JSON object");

  // Must be read before the request: afterwards, the check at the end would compare the new
  // account with itself.
  const std::string account = _user.GameAccountId();
  JackpotWinList wins;
  if (game->ApiVersion() == 1) {
    const auto response = co_await _api.TolvarTriggerJackpotWinV1(request, cancellation);
    ApplyValues(_model, response->Jackpots, response->JackpotDataTimestamp);
    // Only a missing list leads to FetchWins. A list that is present but empty is returned as the
    // result.
    if (!response->JackpotsWins) co_return co_await FetchWins(*game, std::move(cancellation));
    wins = ToJackpotWins(*response->JackpotsWins);
  } else {
    const auto response = co_await _api.TolvarTriggerJackpotWinV2(request, cancellation);
    ApplyValues(_model, response->JackpotValues, response->JackpotDataTimestamp);
    if (!response->JackpotWin) co_return co_await FetchWins(*game, std::move(cancellation));
    wins = {ToJackpotWin(*response->JackpotWin)};
  }
  // A soft restart does not cancel this call, so another game account may be signed in by now.
  if (account == _user.GameAccountId()) _model.AddJackpotWins(wins);
  // The caller gets the wins even if the account has changed; only the model is spared.
  co_return wins;
}

// For a trigger that an earlier attempt has reported: the response to the last one does not name the win.
Task<JackpotWinList> JackpotService::FetchWins(IJackpotGame& game, CancellationToken cancellation) {
  // Polls all games rather than this one, because the poll for a version-1 game does not bring
  // uncollected wins.
  co_await UpdateStatuses(std::move(cancellation));
  JackpotWinList wins = _model.UncollectedWins();
  // The model holds the wins of all games, so those from other templates are removed. With
  // template ids 7 and 9, a win of template 8 is dropped.
  std::erase_if(
      wins, [ids = game.TemplateIds()](const auto& each) { return std::ranges::count(ids, each->TemplateId) == 0; });
  co_return wins;
}

Task<std::shared_ptr<api::jackpots::IJackpotWinCollectedData>> JackpotService::CollectJackpot(
    int uncollectedWinId, CancellationToken cancellation) {
  // If the refusal below is swallowed, the caller gets this default object instead of a null
  // pointer.
  auto collected = std::make_shared<api::jackpots::IJackpotWinCollectedData>();
  try {
    collected = co_await _api.Collect(uncollectedWinId, cancellation);
  } catch (const network::ApiException& refusal) {
    // An earlier attempt has collected the win, but its response was lost.
    if (refusal.ErrorCode != network::MeridialError::UncollectedJackpotWinWithGivenIdDoesntExist) throw;
  }
  // Reached after a success and after the tolerated refusal. Any other error skips it, so the win
  // stays in the model and can be collected later.
  _model.TryConsumeJackpotWin(uncollectedWinId);
  co_return collected;
}

std::shared_ptr<IJackpotGame> JackpotService::GetGame(int gameId) const {
  if (auto game = _model.TryGetGame(gameId)) return game;
  throw ArgumentException(Format("Game with id {0} not found", gameId));
}

void JackpotService::OnAfterSpinUpdate(const std::shared_ptr<IAutoSpinUpdateWsEvent>& event) {
  LogPushEvent(event->Event);
  ApplyValues(_model, event->Jackpots, event->JackpotDataTimestamp);
  _model.AddJackpotWins(ToJackpotWins(event->JackpotsWins));
}

void JackpotService::OnJackpotUpdates(const std::shared_ptr<IJackpotUpdatesV2WsEvent>& event) {
  LogPushEvent(event->Event);
  ApplyValues(_model, event->JackpotValues, event->JackpotDataTimestamp);
  if (event->JackpotWin) _model.AddJackpotWins({ToJackpotWin(*event->JackpotWin)});
}

// Raises an announcement and does not add to the uncollected wins. The jackpot's value is applied
// even if the game is unknown and nothing is announced.
void JackpotService::OnJackpotWinInfo(const std::shared_ptr<IJackpotWinInfoV1WsEvent>& event) {
  LogPushEvent(event->Event);
  _model.UpdateTickers({JackpotTickerUpdate::From(Required(event->Jackpot, "jackpot"))}, event->JackpotDataTimestamp);
  const auto& win = Required(event->WinInfo, "win_info");
  if (_model.TryGetGame(win.GameId)) _model.JackpotWinsReceived(ToWinInfo(win, FindWonTier(win)));
}

void JackpotService::OnJackpotWinUpdates(const std::shared_ptr<IJackpotWinUpdatesV2WsEvent>& event) {
  LogPushEvent(event->Event);
  ApplyValues(_model, event->JackpotValues, event->JackpotDataTimestamp);
  const auto& win = Required(event->JackpotWin, "jackpot_win");
  // Without a player profile or a known game, the event only updates the values.
  if (_model.TryGetGame(win.GameId) && win.PlayerProfile) _model.JackpotWinsReceived(ToWinInfo(win));
}

// Returns null without a warning if the template is unknown or is not a version-1 template, since
// the cast fails in both cases.
std::shared_ptr<IJackpotTier> JackpotService::FindWonTier(api::jackpots::IJackpotWinInfoV1& win) const {
  const auto jackpot = std::dynamic_pointer_cast<JackpotV1Template>(_model.TryGetTemplate(win.TemplateId));
  if (!jackpot) return nullptr;
  const auto tier = jackpot->FindTier(win.TierPosition);
  // The position must also be below the number of tiers. With three tiers, position 3 gives a
  // warning and null, whatever FindTier returns.
  if (tier && win.TierPosition < std::ssize(jackpot->Tiers())) return tier;
  WriteToEngineLog(LogKind::Warning,
                   Format("[Jackpots]: Tier position {0} not found in template {1}", win.TierPosition, win.TemplateId));
  return nullptr;
}

}  // namespace qs::jackpots
