#pragma once

#include "client/features/collectables/home/ui/collectables_home_album_jackpot_view.h"
#include "client/features/collectables/home/ui/collectables_home_album_set_view.h"
#include "client/features/collectables/prestige/collectables_home_prestige_view.h"

namespace qs::collectables {

struct CollectablesHomeViewConfiguration;

// The page of the album: the current set, the jackpot set and what leads to prestige.
class CollectablesHomeAlbumView final : public Component {
 public:
  Ref<CollectablesHomeAlbumSetView> AlbumSetView{"_albumSetView"};
  Ref<CollectablesHomeAlbumJackpotView> JackpotView{"_jackpotView"};
  Ref<CollectablesHomePrestigeView> PrestigeView{"_prestigeView"};
  // In seconds.
  Setting<float> StartSynchroniseViewDelay{"_startSynchroniseViewDelayTime"};
  Setting<float> InBetweenSynchronisationInterval{"_inBetweenSynchronisationIntervalTime"};

  void SetupView(const CollectablesHomeViewConfiguration& configuration);
  int CanBeSynchronisedItemViewsCount() const;
  // Brings the cards up to date, then the letters. The routine also ends when it is skipped.
  RoutineHandle StartSynchronisingView();
  void StopSynchronisingView();

 private:
  Routine SynchroniseView();

  RoutineHandle _synchronisation;
  RoutineHandle _step;
};

}  // namespace qs::collectables
