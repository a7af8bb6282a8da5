#pragma once

#include <type_traits>

#include "base/task.h"
#include "client/features/starscapes/data/starscapes_data.h"

namespace qs::starscapes {

// Sends a request for a part of the map. If the player buys a planet meanwhile, it is sent again: the response may be
// older than the purchase, and would put the planet up for sale again.
template <class Request>
std::invoke_result_t<Request> LatestResponse(const StarscapesData& data, Request send) {
  while (true) {
    const int purchases = data.Purchases();
    auto response = co_await send();
    if (data.Purchases() == purchases) co_return response;
  }
}

}  // namespace qs::starscapes
