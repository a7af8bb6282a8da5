#pragma once

#include <string>

#include "base/ordered_map.h"
#include "base/task.h"
#include "engine/native/java_bridge.h"

namespace qs::payments {

// Sends requests through the HTTP client of the device's Java layer.
class AndroidHttpClient {
 public:
  using Texts = OrderedMap<std::string, std::string>;

  AndroidHttpClient();

  // Returns the body, whatever the status code. Fails only if the Java client reports an error.
  Task<std::string> MakeRequest(std::string url, std::string path, Texts parameters, Texts headers, std::string method,
                                std::string payload, std::string payloadMediaType = "application/json");

 private:
  const JavaObject _client;
};

}  // namespace qs::payments
