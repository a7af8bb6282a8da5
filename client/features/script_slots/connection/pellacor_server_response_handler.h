#pragma once

#include <cstdint>
#include <memory>

#include "base/event.h"

namespace qs {
class Json;
}
namespace qs::slots {
class IPublisher;
class SlotGameLogger;
}  // namespace qs::slots

namespace qs::script_slots {

class IPellacorEvents;
struct ServerResponsePayload;

struct PellacorSettleBetResponse {
  std::int64_t Wager = 0;
  std::int64_t Win = 0;
};
struct PellacorJackpotWinResponse {
  std::int64_t CollectedCoins = 0;
};

// Reads the answers of the game's server: the client's balances follow them, and so does the win of a spin.
class PellacorServerResponseHandler final : public Object {
 public:
  PellacorServerResponseHandler(std::shared_ptr<IPellacorEvents> events, std::shared_ptr<slots::IPublisher> publisher,
                                std::shared_ptr<slots::SlotGameLogger> logger);

  Event<const PellacorSettleBetResponse&> SettleBetReceived;
  Event<const PellacorJackpotWinResponse&> JackpotWinReceived;

  // Answers that arrive earlier are ignored.
  void Initialise();
  void Dispose() { Retire(); }

 private:
  void OnServerResponse(const ServerResponsePayload& response);
  // Reads the answer and publishes its player. Throws JsonException if it cannot be read.
  template <class Answer>
  std::shared_ptr<const Answer> Publish(const Json& body);

  const std::shared_ptr<IPellacorEvents> _events;
  const std::shared_ptr<slots::IPublisher> _publisher;
  const std::shared_ptr<slots::SlotGameLogger> _logger;
};

}  // namespace qs::script_slots
