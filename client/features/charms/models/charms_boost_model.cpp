/*
 * Holds at most one boost and measures it against the server time. ResumeBoost and ActivateBoost
 * both lead to Begin, and each frame then reports the time left until EndBoost clears the boost.
 * DeactivateBoost clears it without raising OnBoostExpired.
 */
#include "client/features/charms/models/charms_boost_model.h"

#include <utility>

#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/models/charms_boost_service.h"
#include "client/features/charms/models/wrapped_charm_boost.h"

namespace qs::charms {

void CharmsBoostModel::Initialize() { _frames.TimeChanged += {this, &CharmsBoostModel::OnTimeChanged}; }

void CharmsBoostModel::ResumeBoost(Boost boost) { Begin(std::move(boost)); }

void CharmsBoostModel::ActivateBoost(Boost boost) {
  if (!boost) return;  // the backend has not said what the charm does
  if (_service.ActivateBoost(*boost)) {
    Begin(std::move(boost));
  } else {
    Log::Warn(this, "Boost was failed - {0}", EnumName(boost->Type));
  }
}

void CharmsBoostModel::Begin(Boost boost) {
  // Stores a copy, because a listener to OnBoostExpired may drop the boost while the parameter is
  // still needed for OnBoostActivated.
  _currentBoost = boost;
  if (!boost->ExpireTime) OnBoostExpired();
  OnBoostActivated(boost);
}

void CharmsBoostModel::DeactivateBoost() {
  if (_currentBoost) _service.DeactivateBoost(*std::exchange(_currentBoost, nullptr));
}

void CharmsBoostModel::EndBoost() {
  // Cleared before the event, so listeners already find no current boost, and a second call raises
  // nothing.
  if (std::exchange(_currentBoost, nullptr)) OnBoostExpired();
}

void CharmsBoostModel::OnTimeChanged(float) {
  if (!_currentBoost) return;
  const auto left = _currentBoost->ExpireTime ? *_currentBoost->ExpireTime - _serverTime.Time().Now() : TimeSpan();
  left > TimeSpan() ? OnBoostTimeChanged(left) : EndBoost();
}

}  // namespace qs::charms
