#pragma once

#include "client/features/tutorials/popups/base_tutorial_presenter.h"

namespace qs::piggybank {

class IPiggyBankStampsModel;

// Explains the piggy banks, and the card of stamps if the player has one.
class PiggyBankInfoPopupView final : public tutorials::TutorialView {
 public:
  RefList<GameObject> ObjectsWithStamps{"_stampsAvailableObjects"};
  RefList<GameObject> ObjectsWithoutStamps{"_stampsNotAvailableObjects"};

  void SetupView(bool hasStamps);
};

// Opens from the shop, or as a step of the lobby's introduction.
class PiggyBankInfoPopupPresenter final : public tutorials::BaseTutorialPresenter {
 public:
  void Initialize() override;

 private:
  IPiggyBankStampsModel& _stamps = Inject<IPiggyBankStampsModel>();
};

}  // namespace qs::piggybank
