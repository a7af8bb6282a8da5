#pragma once

#include "client/features/starscapes/ranks/ui/starscapes_rank_widget_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::starscapes {

// Celebrates a rank without showing it.
class StarscapesRankGenericLevelUpPopupView final : public views::BaseClosableView {};

// Celebrates the rise to a rank, once its badge is there.
class StarscapesRankLevelUpPopupView final : public views::BaseClosableView {
 public:
  void Initialize() override {
    BaseClosableView::Initialize();
    _rankWidgetView->RankWidgetLoaded += {this, [this] { _popupAnimator->SetBool("IsOn", true); }};
  }

 private:
  Ref<Animator> _popupAnimator{"_popupAnimator"};
  Ref<StarscapesRankWidgetView> _rankWidgetView{"_rankWidgetView"};
};

class StarscapesRankLevelUpPopupPresenter final : public views::BaseClosablePresenter<views::IBaseClosableView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &StarscapesRankLevelUpPopupPresenter::CloseView}; }
};

}  // namespace qs::starscapes
