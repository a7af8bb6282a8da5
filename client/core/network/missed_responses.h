#pragma once

#include <string_view>

#include "api/runtime/http_request.h"
#include "base/event.h"

namespace qs::network {

// Tells of every request to a backend whose response the client did not get, or could not use.
class IMissedResponses {
 public:
  virtual ~IMissedResponses() = default;

  // The request failed or was refused, nobody waited for it any more, its response may be outdated, or the response to
  // an earlier attempt was lost. The second argument tells whether somebody still waits. The backend may have acted in
  // every case. Not raised if there was nothing to fetch.
  Event<const api::HttpRequest&, bool> ResponseMissed;

  // Call this when the backend has changed by itself what this route fetches. A response that is on its way may lack
  // the change, so the client fetches again before it hands one out.
  virtual void Outdate(std::string_view route) {}

  // Whether a request of this route has not got its response yet.
  virtual bool IsPending(std::string_view route) const { return false; }
};

}  // namespace qs::network
