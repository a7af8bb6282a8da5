/*
 * Lists the steps that put the game screen together: three bind a model, and the last runs an
 * installer that binds the crash game's audio and pairs each view with its presenter.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crash/game_player_audio.h"
#include "client/features/slots/game_screen/impl/bet_up_model.h"
#include "client/features/slots/game_screen/impl/bet_warning_model.h"
#include "client/features/slots/game_screen/impl/pet_meta_error_handler.h"
#include "client/features/slots/game_screen/ui/bet_up_tooltip_presenter.h"
#include "client/features/slots/game_screen/ui/game_view_presenter.h"
#include "client/features/slots/game_screen/ui/slot_bottom_bar_presenter.h"
#include "client/features/slots/game_screen/ui/spin_to_win_orb_view_presenter.h"
#include "client/features/slots/game_screen/ui/tolvar_game_presenter.h"

namespace qs::slots {
namespace {

class GameScreenInstaller final : public Installer {
  // GameViewPresenter signals the start and stop of the crash game's music through this type's
  // events.
  void BindCommon() override { GetContainer().Bind<crash::GamePlayerAudio>(); }

  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<GameView, GameViewPresenter>();
    binder.Bind<TolvarGameView, TolvarGamePresenter>();
    binder.Bind<SlotBottomBarView, SlotBottomBarPresenter>();
    binder.Bind<BetUpTooltipView, BetUpTooltipPresenter>();
    binder.Bind<SpinToWinOrbView, SpinToWinOrbViewPresenter>();
  }
};

// A model is bound under the first type and built as the second. Code that wants the tiers asks
// for IBetUpModel; the other two models are asked for by their class.
const CompositionStep kSteps[] = {
    {"BetWarningModel", BindModel<BetWarningModel, BetWarningModel>},
    {"BetUpModel", BindModel<IBetUpModel, BetUpModel>},
    {"PetMetaErrorHandler", BindModel<PetMetaErrorHandler, PetMetaErrorHandler>},
    {"GameScreenInstaller", Install<GameScreenInstaller>},
};

}  // namespace
}  // namespace qs::slots
