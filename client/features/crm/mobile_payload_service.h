#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/ordered_map.h"
#include "base/task.h"

namespace qs::crm {

// Sends the payload of a link or a notification to the backend, which may respond with an offer.
class IMobilePayloadService {
 public:
  virtual ~IMobilePayloadService() = default;
  virtual Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, CancellationToken token = {}) = 0;
};

}  // namespace qs::crm
