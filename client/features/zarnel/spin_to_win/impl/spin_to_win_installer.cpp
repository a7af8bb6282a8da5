/*
 * Registers the parts of spin-to-win in the container as named composition steps: the tutorial
 * manager, the model together with the presenters of its views, and the service. The screens test
 * binds these steps by name, so the names here and there have to agree.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_model.h"
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_service.h"
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_tutorial_manager.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_info.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_reward_notification_presenter.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_tool_tip_presenter.h"

namespace qs::zarnel {
namespace {

// Runs as the SpinToWinNextGenModel step, so whoever binds the model gets the presenters as well.
class SpinToWinInstaller final : public Installer {
  void BindModels() override { Model<ISpinToWinNextGenModel, SpinToWinNextGenModel>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<SpinToWinNextGenToolTipWidget, SpinToWinNextGenToolTipPresenter>();
    binder.Bind<SpinToWinNextGenRewardNotificationWidget, SpinToWinNextGenRewardNotificationPresenter>();
    binder.Bind<SpinToWinNextGenInfoView, SpinToWinNextGenInfoPresenter>();
  }
};

// The service is bound under its own class, which is the type that the model injects.
const CompositionStep kSpinToWinSteps[] = {
    {"SpinToWinNextGenTutorialManager", BindAllInterfaces<SpinToWinNextGenTutorialManager>},
    {"SpinToWinNextGenModel", Install<SpinToWinInstaller>},
    {"SpinToWinNextGenService", BindSingle<SpinToWinNextGenService, SpinToWinNextGenService>},
};

}  // namespace
}  // namespace qs::zarnel
