#pragma once

#include "base/event.h"
#include "client/core/app/base_feature_model.h"

namespace qs::crash {

// Whether the crash game can be played.
class ICrashGameModel : public app::IBaseFeatureModel {
 public:
  Event<bool> CrashGameAvailabilityInGameSetChanged;

  // True while the games catalogue holds the crash game.
  virtual bool IsCrashGameAvailableInGameSet() const = 0;
};

}  // namespace qs::crash
