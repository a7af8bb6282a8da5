#pragma once

#include <map>
#include <string>

#include "base/event.h"
#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Where the client offers ads, and what they bring.
class Ads final : public Feature {
 public:
  explicit Ads(Backend& backend);

  // For the ad network's server, which knows who has watched an ad. The reward is lost unless that account is played.
  void Reward(const std::string& userId, const std::string& placement);
  Event<const std::string&> Watched;  // with the placement

 private:
  Json Settings() const;

  const Json _data = _backend.File("data/ads.json");
  std::map<std::string, DateTime> _nextAds;  // by placement
};

}  // namespace qs::sandbox
