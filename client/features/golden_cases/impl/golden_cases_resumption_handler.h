#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/gui/popups/handler.h"

namespace qs::golden_cases {

class GoldenCasesModel;
class IResumeGoldenCasesCommand;

// Leads the player from the lobby back to a stage that he has paid for, or to a prize that he has won.
class GoldenCasesResumptionHandler final : public Object, public popups::IHandler {
 public:
  GoldenCasesResumptionHandler();

  bool TryExecuteAction() override;

 private:
  Task<> Resume();

  GoldenCasesModel& _model = Inject<GoldenCasesModel>();
  IResumeGoldenCasesCommand& _resume = Inject<IResumeGoldenCasesCommand>();
  bool _isResuming = false;
  bool _isLeftOut;  // until the next visit to the lobby, which has another handler
};

}  // namespace qs::golden_cases
