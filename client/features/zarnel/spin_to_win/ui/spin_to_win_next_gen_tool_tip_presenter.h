#pragma once

#include <memory>

#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_tool_tip_widget.h"
#include "client/gui/views/base_presenter.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::slots {
class IBetConfiguration;
class IUnifiedPlayer;
struct SpinStartedPayload;
}  // namespace qs::slots
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

class SpinToWinNextGenTutorialManager;

// Shows the tooltip at each new bet, until a spin starts or its time is up.
class SpinToWinNextGenToolTipPresenter final : public views::BasePresenter<SpinToWinNextGenToolTipWidget> {
 public:
  void Initialize() override;

 private:
  void FollowTheBet();
  void ShowToolTip();
  void OnSpinStarted(slots::SpinStartedPayload spin);
  void OpenInfo();

  ISpinToWinNextGenModel& _spinToWin = Inject<ISpinToWinNextGenModel>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  SpinToWinNextGenTutorialManager& _tutorial = Inject<SpinToWinNextGenTutorialManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  std::shared_ptr<slots::IBetConfiguration> _bets;  // null if the game has none
};

}  // namespace qs::zarnel
