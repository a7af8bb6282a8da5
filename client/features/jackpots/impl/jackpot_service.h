/*
 * Links the jackpot API and the push connection to the shared JackpotsModel. Initialise has to
 * come first, because calls for one game throw until the model knows that game, and it may be
 * called again after Dispose. The object itself keeps no jackpots, games or wins, only a flag for
 * its event subscriptions.
 */
#pragma once

#include "base/container.h"
#include "client/features/jackpots/jackpot_service.h"

namespace qs::account {
class IUserService;
}
namespace qs::api::jackpots {
class IJackpotsApi;
}

namespace qs::jackpots {

class IJackpotGame;
class IJackpotTier;
class JackpotsModel;
class WebSocketEventProvider;

class JackpotService final : public Object, public IJackpotService {
 public:
  Task<> Initialise(CancellationToken cancellation) override;
  Task<> UpdateStatuses(CancellationToken cancellation) override;
  Task<> UpdateStatuses(int gameId, CancellationToken cancellation) override;
  Task<JackpotWinList> TolvarTriggerJackpotWin(std::string userId, int gameId, std::string payload,
                                               CancellationToken cancellation) override;
  Task<std::shared_ptr<api::jackpots::IJackpotWinCollectedData>> CollectJackpot(
      int uncollectedWinId, CancellationToken cancellation) override;
  void Dispose() override;

 private:
  void SubscribeToEvents();
  Task<> SubscribeToChannels(std::shared_ptr<api::jackpots::IWebSocketsData> websockets,
                             CancellationToken cancellation);
  // Tries again until it succeeds, the token is cancelled or an error of an unexpected type
  // occurs.
  Task<> SubscribeToChannel(std::string channel, CancellationToken cancellation);
  void StoreTemplates(api::jackpots::IJackpotsResponse& catalogue);
  // The game is held by reference, so the caller must keep it alive until the task ends.
  Task<JackpotWinList> FetchWins(IJackpotGame& game, CancellationToken cancellation);
  // Throws ArgumentException for an unknown game, so callers need no null check.
  std::shared_ptr<IJackpotGame> GetGame(int gameId) const;
  std::shared_ptr<IJackpotTier> FindWonTier(api::jackpots::IJackpotWinInfoV1& win) const;

  void OnAfterSpinUpdate(const std::shared_ptr<api::jackpots::IAutoSpinUpdateWsEvent>& event);
  void OnJackpotUpdates(const std::shared_ptr<api::jackpots::IJackpotUpdatesV2WsEvent>& event);
  void OnJackpotWinInfo(const std::shared_ptr<api::jackpots::IJackpotWinInfoV1WsEvent>& event);
  void OnJackpotWinUpdates(const std::shared_ptr<api::jackpots::IJackpotWinUpdatesV2WsEvent>& event);

  JackpotsModel& _model = Inject<JackpotsModel>();
  api::jackpots::IJackpotsApi& _api = Inject<api::jackpots::IJackpotsApi>();
  WebSocketEventProvider& _push = Inject<WebSocketEventProvider>();
  account::IUserService& _user = Inject<account::IUserService>();
  // Tells whether the push handlers are attached; it does not cover the channels.
  bool _isSubscribed = false;
};

}  // namespace qs::jackpots
