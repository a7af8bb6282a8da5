#pragma once

#include <string>

namespace qs::shop {

// A link from the web store that asks for a one-time password.
struct AppChargeData {
  std::string PublicKey;
  std::string CallbackURL;  // as received, still escaped; empty for a desktop link
  bool IsDesktop = false;   // the player types the code on a computer
};

}  // namespace qs::shop
