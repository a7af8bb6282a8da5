/*
 * Declares the presenter that fills the trophy room and reacts to its buttons, with its models and
 * the view manager injected as references.
 */
#pragma once

#include <memory>

#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/trophies/ui/collectables_trophies_popup_view.h"

namespace qs::account {
class IUserFlagsModel;
}

namespace qs::collectables {

class ICollectablesTrophiesModel;

// Opens a tapped trophy in the showcase. The first visit begins with an explanation.
class CollectablesTrophiesPopupPresenter final : public CollectablesSubStatePresenter<CollectablesTrophiesPopupView> {
 public:
  // True means that the tutorial has already been opened. Under another key the flag would read as
  // false again and bring the tutorial back for players who have seen it.
  static constexpr const char* CollectablesTrophiesEnabledUserFlag = "collectables_trophy_room_tutorial_seen";

  void Initialize() override;

 private:
  void OpenTutorial();
  void OpenShowcase(std::shared_ptr<TrophyData> trophy);

  ICollectablesTrophiesModel& _trophies = Inject<ICollectablesTrophiesModel>();
  account::IUserFlagsModel& _flags = Inject<account::IUserFlagsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::collectables
