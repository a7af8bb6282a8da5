#pragma once

#include <string>

namespace qs::account {

// The data router's message with the player's API token. The slot game service publishes it after the init data.
struct ApiToken {
  std::string Value;
};

}  // namespace qs::account
