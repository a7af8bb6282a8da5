#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::golden_cases {

// Tells the player that the chase is over. Its close button confirms it.
class GoldenCasesExpiredPopupView final : public views::BaseClosableView {};

class GoldenCasesExpiredPopupPresenter final : public views::BaseClosablePresenter<GoldenCasesExpiredPopupView> {
 public:
  void Initialize() override;

 private:
  void OnOkButtonClicked();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::golden_cases
