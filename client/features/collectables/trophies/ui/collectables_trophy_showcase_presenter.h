#pragma once

#include <memory>
#include <utility>

#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/trophies/ui/collectables_trophy_showcase_view.h"
#include "client/gui/views/payload.h"

namespace qs::collectables {

class ICollectablesTrophiesModel;

// Shows the trophies of the season to which the chosen one belongs. All trophies count as seen from then on.
class CollectablesTrophyShowcasePresenter final : public CollectablesSubStatePresenter<CollectablesTrophyShowcaseView>,
                                                  public views::IPayloadReceiver<std::shared_ptr<TrophyData>> {
 public:
  void SetPayload(std::shared_ptr<TrophyData> trophy) override { _trophy = std::move(trophy); }
  void Initialize() override;

 private:
  std::shared_ptr<TrophyData> _trophy;

  ICollectablesTrophiesModel& _trophies = Inject<ICollectablesTrophiesModel>();
};

}  // namespace qs::collectables
