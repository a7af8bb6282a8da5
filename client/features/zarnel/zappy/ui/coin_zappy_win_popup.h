/*
 * Declares the win popup and the presenter that collects its coins. A tap on the button reaches
 * the presenter as GreatButtonClicked, with the position from which the coins will fly. The
 * presenter then makes its requests in a task of its own, and closes the popup when the flight
 * ends or the player has dismissed the error.
 */
#pragma once

#include "base/task.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::app {
class ICatchUp;
}
namespace qs::bonuses {
class ITimedBonusModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}

namespace qs::zarnel {

class IZappyWinMetadataStore;

// Congratulates the player on a coin zappy.
class CoinZappyWinPopupView final : public views::RootView {
 public:
  Event<Vector3> GreatButtonClicked;  // the button's position

  Ref<Button> ConfirmButton{"_confirmButton"};
  Ref<GameObject> Loader{"_loadingSpinner"};

  void Initialize() override;
  void SetLoader(bool isVisible);

 private:
  // Disables the button before raising the event, so a second tap cannot start a second
  // collection. Nothing enables it again.
  void OnConfirmed();
};

// Collects the coins, which the backend pays as the timed bonus.
class CoinZappyWinPopupPresenter final : public views::BasePresenter<CoinZappyWinPopupView> {
 public:
  void Initialize() override { View().GreatButtonClicked += {this, &CoinZappyWinPopupPresenter::Collect}; }

 private:
  // The task can outlast the view, so after each wait the view may be used only if HasView() is
  // true.
  void Collect(Vector3 buttonPosition) { Spawn(RefreshBonusAndCollectReward(buttonPosition)); }
  Task<> RefreshBonusAndCollectReward(Vector3 buttonPosition);
  void FlyCoins(Vector3 from);

  IZappyWinMetadataStore& _wins = Inject<IZappyWinMetadataStore>();
  bonuses::ITimedBonusModel& _bonus = Inject<bonuses::ITimedBonusModel>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
};

}  // namespace qs::zarnel
