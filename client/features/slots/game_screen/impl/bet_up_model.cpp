/*
 * Fetches the event tiers when asked and keeps those of the first event, while the promise given
 * to the caller tells only whether the request failed.
 */
#include "client/features/slots/game_screen/impl/bet_up_model.h"

#include <algorithm>

#include "api/event_tiers/client.h"
#include "api/event_tiers/records.h"
#include "base/promise_bridge.h"

namespace qs::slots {

// A malformed response throws inside a listener. It is reported, but does not keep the game from opening.
std::shared_ptr<IPromise<>> BetUpModel::RequestTiers() {
  const auto completion = Make<Promise<>>();
  ToPromise(_eventTiersApi.EventTiersGet())
      ->Then({this, &BetUpModel::OnResponse})
      ->Fail([completion](std::exception_ptr failure) { completion->ReportFail(failure); })
      ->Finally([completion] {
        // Fail has already settled the promise if the request failed, and it must not be settled
        // twice.
        if (completion->State() == PromiseState::Pending) completion->Dispatch();
      });
  return completion;
}

void BetUpModel::OnResponse(std::shared_ptr<const api::event_tiers::EventTiersResponse> response) {
  if (!response || !response->EventTiers) throw ArgumentException("The response has no eventTiers");
  // No event is a valid answer and clears the tiers; the throws leave the earlier ones in place.
  if (response->EventTiers->empty()) return _tiers.clear();
  const auto& event = response->EventTiers->front();
  // One null tier rejects the whole list, so Tiers() never holds a null.
  if (!event || !event->Tiers || std::ranges::count(*event->Tiers, nullptr) > 0) {
    throw ArgumentException("The first of the eventTiers has no valid tiers");
  }
  _tiers = *event->Tiers;
}

}  // namespace qs::slots
