#pragma once

#include <memory>

#include "base/collections/bindable_property.h"
#include "base/task.h"
#include "client/core/app/base_feature_model.h"

namespace qs::collectables {

class CollectablesManager;

struct CollectablesAvailability {
  bool IsAvailable() const { return IsReady && !IsSeasonEnded && IsAssetsAvailable; }

  bool IsReady = false;  // the backend's last response had a season
  bool IsSeasonEnded = false;
  bool IsAssetsAvailable = false;
};

// The collectable cards, as the rest of the client sees them.
class ICollectablesModel : public app::IBaseFeatureModel {
 public:
  // Begins to fetch the player's cards, and the season's pictures if they are missing.
  virtual void Startup() = 0;
  // Fetches the cards again.
  virtual Task<> Refresh() = 0;
  // Never null. Each new record notifies the listeners, even if it equals the last one.
  virtual collections::IBindableProperty<std::shared_ptr<const CollectablesAvailability>>& Availability() = 0;
  virtual const CollectablesManager& Data() const = 0;

  // The set that the player collects now, and how often he has replayed it.
  virtual int CurrentSetId() const = 0;
  virtual int CurrentSetReplay() const = 0;
  virtual bool IsSetReplayable(int setId) const = 0;

  virtual bool IsPrestigeEnabled() const = 0;
  virtual bool IsTradeReworkEnabled() const = 0;
};

}  // namespace qs::collectables
