#pragma once

#include <memory>

#include "base/event.h"
#include "client/core/app/base_feature_model.h"

namespace qs::missions {
struct Mission;
}

namespace qs::zarnel {

// The strikes have a mission for each day.
class IZarnelStrikesModel {
 public:
  virtual ~IZarnelStrikesModel() = default;

  Event<> ZarnelStrikesUpdated;

  virtual bool IsAvailable() const = 0;
  virtual std::shared_ptr<missions::Mission> ZarnelStrikesMission() const = 0;  // may be null
  // True if final rewards of earlier periods are being paid in the background and the player has not been told yet.
  virtual bool AsyncRewardsInProgress() const = 0;
  virtual void AsyncPopupShown() = 0;
};

// Whether final rewards are paid in the background, instead of coming as an orb.
class IZarnelStrikesAsyncRewardsModel : public app::IBaseFeatureModel {};

}  // namespace qs::zarnel
