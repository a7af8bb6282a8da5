#pragma once

#include <memory>
#include <string>

namespace qs {
class Texture;
}

namespace qs::offers {

struct RollingOfferHomeViewPayload {
  std::string SourceLocation;                     // the place from which the player came, for analytics
  std::shared_ptr<Texture> DynamicMarketingLogo;  // null if there is none, or it could not be loaded
};

}  // namespace qs::offers
