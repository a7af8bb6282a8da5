/*
 * Supplies the subview that explains a frenzy. The frenzy model is read once, in Initialize, so
 * the values handed over are those of that moment and later changes are not followed here.
 */
#pragma once

#include "client/features/zarnel/tiers/frenzy_tutorial_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::errors {
class IErrorReporter;
}

namespace qs::zarnel {

class IExtraTiersFrenzyModel;

// Takes duration and increase from the player's frenzy ticket.
class FrenzyTutorialPresenter final : public views::BasePresenter<FrenzyTutorialSubview> {
 public:
  void Initialize() override;

 private:
  std::string GetRewardsIncrease();

  IExtraTiersFrenzyModel& _frenzyModel = Inject<IExtraTiersFrenzyModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

}  // namespace qs::zarnel
