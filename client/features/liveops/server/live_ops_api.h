#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/event_server/forward.h"
#include "base/cancellation.h"
#include "base/task.h"

namespace qs::api {
class IHttpClient;
}

namespace qs::liveops {

// What the player did in the event's game: {"action", "Coins_1"}.
struct PlayResult {
  std::string Type;
  std::string Value;
};

struct CollectibleIdAndQuantity {
  std::int64_t Id = 0;
  std::optional<std::int64_t> Quantity;
};

// The event server, for one opened event. A call sends one request and fails as the HTTP client does.
class ILiveOpsApi {
 public:
  using Event = std::shared_ptr<api::event_server::IEvent>;
  using Results = std::vector<std::vector<PlayResult>>;
  using Plays = std::vector<std::shared_ptr<api::event_server::IPlayResponse>>;

  virtual ~ILiveOpsApi() = default;

  // These return the event as it is now; null if the server knows no such event.
  virtual Task<Event> GetInstance(CancellationToken cancellation = {}) = 0;
  virtual Task<Event> ResetEvent(CancellationToken cancellation = {}) = 0;  // replays it
  virtual Task<Event> ResetActivity(std::int64_t activityId, CancellationToken cancellation = {}) = 0;
  virtual Task<Event> Trade(std::int64_t eventId, std::int64_t collectibleId, std::int64_t quantity,
                            CancellationToken cancellation = {}) = 0;

  virtual Task<std::shared_ptr<api::event_server::ICollectRewardResponse>> CollectReward(
      std::vector<std::int64_t> uncollectedRewardIds, CancellationToken cancellation = {}) = 0;
  virtual Task<std::shared_ptr<api::event_server::ICollectDailyRewardResponse>> CollectItemGenerator(
      CancellationToken cancellation = {}) = 0;

  // These two are signed with the key of the event's game.
  virtual Task<Plays> Play(std::int64_t eventId, std::int64_t miniGameId, Results results, std::string data,
                           std::string signingKey, CancellationToken cancellation = {}) = 0;
  virtual Task<> SaveData(std::int64_t eventId, std::int64_t collectionId, std::string data, std::string signingKey,
                          CancellationToken cancellation = {}) = 0;

  virtual Task<> Sell(std::vector<CollectibleIdAndQuantity> collectibles, CancellationToken cancellation = {}) = 0;

  virtual Task<> SendActionTypeLog(std::string actionType, CancellationToken cancellation = {}) = 0;
  virtual Task<> SendActionTypeWithItemId(std::string actionType, std::string itemType, std::int64_t itemId,
                                          CancellationToken cancellation = {}) = 0;
  virtual Task<> SendActionTypeLogWithArgumentChange(std::string actionType, std::string itemType, std::string itemId,
                                                     std::string argumentType, std::int64_t change,
                                                     std::int64_t newValue, CancellationToken cancellation = {}) = 0;
};

// Who plays which event, and where.
struct LiveOpsSession {
  std::string Host;  // of the event server
  std::string Token;
  std::string GameAccountId;
  std::int64_t EventId = 0;
};

std::shared_ptr<ILiveOpsApi> MakeLiveOpsApi(LiveOpsSession session, std::shared_ptr<api::IHttpClient> client);

}  // namespace qs::liveops
