/*
 * A popup that just waits to be closed: the presenter sets the flag to ignore the back button and
 * lets the view's close click run the inherited CloseView.
 */
#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::seasons {

class SeasonalChallengesInfoView final : public views::BaseClosableView {};

class SeasonalChallengesInfoPresenter final : public views::BaseClosablePresenter<SeasonalChallengesInfoView> {
 public:
  void Initialize() override {
    IgnoreBackButton = true;
    View().CloseClicked += {this, &SeasonalChallengesInfoPresenter::CloseView};
  }
};

}  // namespace qs::seasons
