#pragma once

#include <string>

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::slots {
class ICurrentGameSession;
}

namespace qs::zarnel {

class ExtraTiersFrenzyAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  // The location is the id of the game in which the player pressed the button.
  void SendTierFrenzyDtcButtonClicked(const std::string& url);

 private:
  slots::ICurrentGameSession& _currentGameSession = Inject<slots::ICurrentGameSession>();
};

}  // namespace qs::zarnel
