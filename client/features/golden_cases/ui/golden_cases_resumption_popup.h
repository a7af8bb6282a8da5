#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::golden_cases {

class IOpenGoldenCasesCommand;

// Tells the player that a stage is paid for, or a prize won.
class GoldenCasesResumptionPopupView final : public views::RootView {
 public:
  Ref<Button> ProceedButton{"_proceedButton"};
};

class GoldenCasesResumptionPopupPresenter final : public views::BasePresenter<GoldenCasesResumptionPopupView> {
 public:
  void Initialize() override;

 private:
  void OpenGoldenCases();

  IOpenGoldenCasesCommand& _open = Inject<IOpenGoldenCasesCommand>();
};

}  // namespace qs::golden_cases
