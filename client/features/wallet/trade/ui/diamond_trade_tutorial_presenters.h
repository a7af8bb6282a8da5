/*
 * Declares the presenters of the tutorial's intro and info popups. The intro gets its amount as a
 * payload and works through two coroutines, Collect after the click and GoOn after the landing.
 * Both presenters share the tutorial model, which holds the progress between them.
 */
#pragma once

#include "base/task.h"
#include "client/features/tutorials/journeys_tutorial.h"
#include "client/features/wallet/trade/ui/diamond_trade_tutorial_views.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::effects {
class ICollectionAnimationModel;
}

namespace qs::wallet {

class IDiamondsJourneysTutorial;

class DiamondTradeTutorialIntroPresenter final : public views::BasePresenter<DiamondTradeTutorialIntroView>,
                                                 public views::IPayloadReceiver<tutorials::JourneysTutorialViewModel> {
 public:
  // Keeps just the amount of the step. It must arrive before Initialize, which passes it to the
  // view.
  void SetPayload(tutorials::JourneysTutorialViewModel step) override { _diamonds = step.RewardAmount; }
  void Initialize() override;

 private:
  // The view's event expects a plain function, so the coroutine is spawned and nobody waits for
  // it. Collect therefore has to handle a failed claim itself.
  void OnCollect(Vector3 buttonPosition) { Spawn(Collect(buttonPosition)); }
  Task<> Collect(Vector3 buttonPosition);
  // Called when the flight lands, not when the claim succeeds.
  void OnLanded() { Spawn(GoOn()); }
  Task<> GoOn();

  // Stays 0 for a step without diamonds, which the popup then shows as "0".
  std::int64_t _diamonds = 0;
  IDiamondsJourneysTutorial& _tutorial = Inject<IDiamondsJourneysTutorial>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
};

// Only its close button ends the tutorial.
class DiamondTradeTutorialInfoPresenter final : public views::BaseClosablePresenter<DiamondTradeTutorialInfoView> {
 public:
  void Initialize() override;

 private:
  void OnClose();

  IDiamondsJourneysTutorial& _tutorial = Inject<IDiamondsJourneysTutorial>();
};

}  // namespace qs::wallet
